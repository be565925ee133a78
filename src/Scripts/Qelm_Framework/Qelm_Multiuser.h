#pragma once

#include "Scripts/Qelm_Framework/IMultiuser.h"
#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_AbstractTrama.h"
#include "Scripts/Qelm_Framework/Qelm_Singleton.h"

#include <concepts>
#include <initializer_list>
#include <type_traits>
#include <unordered_map>

// Receives each request of the commands that it subscribed to, before the request is sent.
class ISendTramaCallback {
public:
    virtual ~ISendTramaCallback() = default;
    virtual void SendTramaCallback(const Qelm_AbstractTrama& trama) = 0;
};

// The bus between the game and the installed transport: every request leaves through Send, every
// reply and push arrives through DeliverTramaToSuscribers, including those the game makes itself.
//
// A delivery is synchronous: first the subscribers, then the callbacks, each in the order of
// subscription, over the lists as they were when it began. A subscription ends with its subscriber,
// and with Unsuscribe, which removes every entry of that subscriber.
class Qelm_Multiuser : public Qelm_Singleton<Qelm_Multiuser>, public IMultiuser {
public:
    using TramaCallback = engine::Callback<void(const Qelm_AbstractIncomingTrama&)>;
    using Ids = std::initializer_list<std::string_view>;

    // All return whether anything changed. Nothing checks for duplicates: whoever subscribes twice
    // hears everything twice.
    template<class T>
    requires std::derived_from<T, IReceiveTrama> && std::derived_from<T, engine::Trackable>
    bool Suscribe(T* suscriber, std::string_view tramaId) {
        return suscriber && Add(_subscribers, {suscriber, suscriber->life()}, tramaId);
    }
    template<class T>
    bool Suscribe(T* suscriber, Ids tramaIds) {
        bool any = false;
        for (std::string_view id : tramaIds) {
            any |= Suscribe(suscriber, id);
        }
        return any;
    }
    bool Unsuscribe(IReceiveTrama* suscriber, std::string_view tramaId);
    bool Unsuscribe(IReceiveTrama* suscriber, Ids tramaIds);

    // Callbacks serve as one-shot listeners: subscribe, send, and unsubscribe in the first answer.
    bool Suscribe(std::string_view tramaId, TramaCallback suscriber);
    bool Unsuscribe(std::string_view tramaId, const TramaCallback& suscriber);

    template<class T>
    requires std::derived_from<T, ISendTramaCallback> && std::derived_from<T, engine::Trackable>
    bool SuscribeSendTrama(T* suscriber, std::string_view tramaId) {
        return suscriber && Add(_observers, {suscriber, suscriber->life()}, tramaId);
    }
    bool UnsuscribeSendTrama(ISendTramaCallback* suscriber, std::string_view tramaId);

    void DeliverTramaToSuscribers(const Qelm_AbstractIncomingTrama& trama);

    // Without a transport these drop requests, return false, and give the state NONE.
    void SetInstanceMultiuser(IMultiuser* transport) override;
    void Send(const Qelm_AbstractTrama& trama) override;
    void Connect(const Qelm_ConnectMultiuserParams& parameters, ConnectCallback callback) override;
    bool Disconnect() override;
    bool ReConnect() override;
    Qelm_ConnectionState GetConnectionState() const override;
    void SetConnectionState(Qelm_ConnectionState state) override;

private:
    template<class T>
    struct Subscriber {
        T* target;
        engine::Life life;

        explicit operator bool() const { return static_cast<bool>(life); }
        bool operator==(const Subscriber& other) const { return target == other.target; }
    };

    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    template<class Entry>
    using Table =
        std::unordered_map<std::string, engine::WalkableList<Entry>, Hash, std::equal_to<>>;

    // Also removes subscribers that are gone, so that no list grows with every screen ever opened.
    template<class Entry>
    static bool Add(Table<Entry>& table, std::type_identity_t<Entry> entry, std::string_view id) {
        auto found = table.find(id);
        if (found == table.end()) found = table.try_emplace(std::string(id)).first;
        found->second.RemoveIf([](const Entry& each) { return !each; });
        found->second.Add(std::move(entry));
        return true;
    }

    IMultiuser* transport() const { return _transportLife ? _transport : nullptr; }

    Table<Subscriber<IReceiveTrama>> _subscribers;
    Table<Subscriber<ISendTramaCallback>> _observers;
    Table<TramaCallback> _callbacks;

    IMultiuser* _transport = nullptr;
    engine::Life _transportLife;
};
