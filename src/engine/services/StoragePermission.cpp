/*
 * Keeps one shared set of callbacks, made on first use.
 */
#include "engine/services/StoragePermission.h"

StoragePermission& ThePermission()
{
    static StoragePermission permission;
    return permission;
}
