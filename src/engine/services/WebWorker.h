#pragma once

#include "engine/services/Web.h"

#include <atomic>
#include <functional>
#include <memory>

// A request on its way, shared by the main thread and the thread that all requests run on.
struct WebJob
{
    WebRequest request;
    std::function<void(WebReply)> done; // called on the web's thread, but not for an abandoned request
    std::atomic<bool> abandoned = false;
};

void StartWebJob(std::shared_ptr<WebJob> job);
void AbandonWebJob(WebJob& job);
