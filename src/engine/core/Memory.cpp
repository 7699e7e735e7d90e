/*
 * Hands idle heap memory back through malloc_trim with glibc; elsewhere it does nothing.
 */
#include "engine/core/Memory.h"

#if __has_include(<malloc.h>)
#include <malloc.h>
#endif

void ReturnFreeMemory()
{
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}
