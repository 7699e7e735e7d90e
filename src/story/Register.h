/*
 * Declares the one call that registers the components of stories.
 */
#pragma once

void RegisterStory();
