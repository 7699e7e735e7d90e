#include "engine/Connect.h"

void ConnectEngine(World& /*world*/, const Host::Options& /*options*/) {}
