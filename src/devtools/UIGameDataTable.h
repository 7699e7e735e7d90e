#pragma once

#include "engine/core/Component.h"

#include <string>
#include <vector>

class Label;
class Sprite;
template <class T>
class TypeBuilder;

// A table or a story script, by its date on this device and on the server. An empty date: it isn't there.
struct DataFileDates
{
    std::string name, local, server;
    bool file = false; // a script

    bool Differs() const { return local != server; }
    static std::vector<DataFileDates> All(); // of this device first
};

// Its row in the data loader, with a button where the dates differ.
class UIGameDataTable : public Component
{
public:
    void SetData(const DataFileDates& data, bool odd);
    void OnClickDownload();
    static void Describe(TypeBuilder<UIGameDataTable>& type);

    Sprite* ground = nullptr;
    Label *labelName = nullptr, *labelLocalTime = nullptr, *labelServerTime = nullptr;
    Object* buttonDownload = nullptr;

private:
    std::string dataName;
    bool file = false;
};
