#pragma once

#include "data/bags/FriendlistUserInformation.h"
#include "data/bags/ItemBag.h"

// One change of the friend lists, as the server sends it: who asked, and who was asked. Two pushes
// name only the other player: "friendlistAddFriendSent" names the one who was asked,
// "friendlistAddFriendReceived" the one who asked.
class IncomingFriendlistChange : public Qelm_AbstractIncomingTrama {
public:
    using User = std::shared_ptr<FriendlistUserInformation>;

    IncomingFriendlistChange(std::string tramaId, User send, User received)
        : userInformationSend(std::move(send)), userInformationReceived(std::move(received)),
          _tramaId(std::move(tramaId)) {}

    std::string_view TramaID() const override { return _tramaId; }

    const User userInformationSend;
    const User userInformationReceived;

private:
    std::string _tramaId;
};

// The friends, the requests the player sent, or those that wait for the player's answer. Each bag
// follows the pushes that concern it.
class FriendlistFriendsBag : public TypedBag<FriendlistUserInformation> {
public:
    using FRIEND_STATUS = FriendlistUserInformation::FRIEND_STATUS;
    using User = std::shared_ptr<FriendlistUserInformation>;

    explicit FriendlistFriendsBag(FRIEND_STATUS bagStatus);

    const FRIEND_STATUS bagStatus;

    engine::Event<const User&> OnAddFriendToBag;
    engine::Event<const User&> OnRemoveFriendFromBag;

    // Ignores special characters in the friends' names, but not in the argument.
    User FindUserByUserName(std::string_view userNameToFind) const;

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void RaiseAdd(const std::shared_ptr<AbstractBagItem>& item) override;
    void RaiseRemove(const std::shared_ptr<AbstractBagItem>& item) override;
};
