#include "engine/Connect.h"

#include "engine/sound/Audio.h"

void ConnectEngine(World& /*world*/, const Host::Options& /*options*/)
{
    Audio::Begin();
}
