/*
 * Lists the market, mailbox, chat, store and other social screens by name, each with an action
 * that brings a running game to the point where the screen can be looked at. The actions share
 * private openers, which first fill the game or its server with sample content and then open the
 * screen; variants call an opener and go on to another tab, dialog or row. The game must be in its
 * world with the interface loaded, because several openers take the HUD or the topmost state from
 * it. Notifications raised by sample letters and chat messages are cleared, so they don't cover
 * the picture.
 */
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Social;
using Brindlemor.GameCommon.Battles;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Social;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using ChatManager = Brindlemor.Game.Screens.Social.ChatManager;

namespace Brindlemor.Tests.Game.Screens.Social;

/// <summary>The screens on which players meet.</summary>
internal static class SocialScreens
{
    /// <summary>
    /// Each action has to work by itself on a game where no other has run, so variants repeat the
    /// opener they build on instead of relying on an earlier entry.
    /// </summary>
    public static readonly (string Name, Action<TestGame> Open)[] All =
    [
        ("market", OpenMarket),
        ("market-offers", OpenOffers),
        ("market-confirm", game =>
        {
            OpenOffers(game);
            var offers = game.View<MarketStateBehaviour>().OffersBehaviour;
            // Shows the question directly for the first offer, without clicking a card. OpenOffers
            // has waited until there is at least one, so First finds it.
            offers.ConfirmDialog.Show(game.World.RealmStats, game.World.Market.First());
        }),
        ("diplomacy", OpenDiplomacy),
        ("diplomacy-allies", game =>
        {
            OpenDiplomacy(game);
            game.View<DiplomacyBehaviour>().OnClickChangeMenu(1);
        }),
        ("mailbox", game => OpenMailbox(game, tab: 1)),
        ("mailbox-battles", game => OpenMailbox(game, tab: 0)),
        ("daily-bonus", game => OpenGifts(game, day: 10)),
        ("daily-bonus-received", game =>
        {
            // The reward page is pushed onto the dialog's own substates with fixed amounts, so
            // nothing has to be claimed from the server.
            OpenGifts(game, day: 10);
            ((DailyBonusDialog)game.Screens.TopState!).SubstateManager.PushState<DailyBonusRewardSubstate>(new DailyBonusRewardSubstate.PushParams(
                game.Resources, new ResourceArray(new(ResourceTypeId.Stone, 60), new(ResourceTypeId.Quilnite, 2))));
        }),
        ("daily-quests", OpenQuests),
        ("store", game => OpenStore(game, StoreState.StoreType.Crystals)),
        ("store-builders", game => OpenStore(game, StoreState.StoreType.InternalServerStore)),
        ("builder-offer", game => game.Screens.PushState<AdditionalWorkerState>(game.Screens.TopState!)),
        ("store-builders-active", game =>
        {
            // The order comes before the store is opened, so the store shows a builder at work.
            game.Commands.InternalWorkerStore!.BuyWorkerInternalStoreItem("1");
            OpenStore(game, StoreState.StoreType.InternalServerStore);
        }),
        ("chat-private", game => OpenChat(game).OpenPrivateChat(3)),
        ("chat", game =>
        {
            var chat = OpenChat(game);
            chat.Tabs[0].Button.Click();
            // The rows of the newly chosen tab need a moment to be built; the menu is then opened
            // on the last of them.
            game.Step(0.5);
            chat.SubMenu.ChangeVisibility(chat.Rows.Places[^1].Row<ChatElement>());
        }),
    ];

    private static void OpenStore(TestGame game, StoreState.StoreType type)
    {
        var hud = game.View<GameUiBehaviour>();
        game.Open<StoreState>(type, hud.QuilnitesPivot, hud.HudCanvas);
    }

    private static void OpenGifts(TestGame game, int day)
    {
        // The multiplier counts from zero, so day 10 is set as 9. With the bonus marked as not
        // available, two seconds of play let the server's change reach the player's data before
        // the dialog reads it.
        var server = game.Servers.World;
        (server.State.GiftDay, server.Player.RealmInfo!.DailyBonusMultiplier) = (0, day - 1);
        server.Player.RealmInfo.DailyBonusAvailable = false;
        game.Step(2);
        game.Open<DailyBonusDialog>(
            new DailyBonusDialog.PushParams(game.World.Player.DailyBonus, game.View<GameUiBehaviour>().Host.GetInChildren<GameHud>(true)!));
    }

    private static void OpenQuests(TestGame game)
    {
        // Pairs the quests with five shares of their goals, and Zip stops at the shorter of the
        // two lists. The cast cuts off fractions: a goal of 3 at 0.6 gives 1.
        foreach (var (quest, part) in game.Servers.World.State.Quests.Quests!.Zip([1f, 1f, 0.6f, 0.2f, 0]))
        {
            quest.ProgressArg1 = (int)(quest.Arg1 * part);
            // The first two quests both reach their goal, but just the first is completed, so the
            // dialog shows both cases beside the unfinished ones.
            quest.Completed = part == 1 && quest == game.Servers.World.State.Quests.Quests![0];
            quest.Version++;
        }
        game.World.DailyQuests.Sync(game.Servers.World.State.Quests, 1000 * game.Clock.UnixNow);
        game.Open<DailyQuestDialog>(new DailyQuestDialog.PushParams(game.World.DailyQuests, game.View<GameUiBehaviour>().Host.GetInChildren<GameHud>(true)!));
    }

    private static ChatManager OpenChat(TestGame game)
    {
        // The panel belongs to the shared interface and is shown there, not pushed as a state. It
        // is returned so that callers can go on to a tab or a private chat.
        var chat = game.View<SharedUiBehaviour>().ChatPanel;
        // The neighbors write first.
        if (game.World.Chat.All(message => message.SenderUserId != game.World.Player.Id))
        {
            // Two of these lines are sent by player 1, so the condition above no longer holds at a
            // second opening and the talk isn't written twice.
            Say(2, 1, "Good to hear from you. My cook says your bread is better than ours.");
            Say(3, 1, "What are eight horsemen doing at my wall?");
            Say(1, 3, "Your archers shot at my sheep first.");
            Say(3, 1, "Call your horsemen back and I will leave your mine alone. You have until sunset.");
            Say(1, 5, "I pay forty stone for a cart of boards, if you still have some.");
            game.Root.ResolveDependency<INotificationService>()!.Clear();
        }
        chat.Show();
        return chat;

        void Say(int from, int to, string text)
        {
            // Spaces the messages 700 seconds apart by the number already there: in an empty chat
            // the first is 5000 seconds old and the fifth 2200. The factor 1000 turns seconds into
            // milliseconds.
            var time = 1000 * (game.Clock.UnixNow - 5000 + (700 * game.World.Chat.Count));
            game.World.Chat.AddMessage(from, to, time, text, DateTimeHelpers.GetDateTime(time), "");
        }
    }

    private static void OpenDiplomacy(TestGame game)
    {
        Fill(game, game.World.NotificationManager, 1000 * game.Clock.UnixNow);
        game.Open<DiplomacyState>(game.World, game.Commands, game.Screens.TopState!);
    }

    private static void OpenMailbox(TestGame game, int tab)
    {
        // The entries go in first, so the mailbox finds them when it opens. The topmost state must
        // offer the app tools, as the cast requires.
        Fill(game, game.World.NotificationManager, 1000 * game.Clock.UnixNow);
        ((IGameAppTools)game.Screens.TopState!).OpenMailbox(tab);
    }

    /// <summary>Something of each kind.</summary>
    private static void Fill(TestGame game, NotificationManager news, long timestamp)
    {
        // Dated counts up from here, so the ten entries get the ids 1001 to 1010, the same ones at
        // each call.
        var id = 1000;
        news.StoppedRoutes.AddOrUpdate(Dated(new StoppedRouteInfoData { RecipientUserId = 1, StopReason = UnitRouteStopReasonId.Enemy }), timestamp);
        news.Messages.AddOrUpdate(Dated(new MessageInfoData { SenderUserId = 2, RecipientUserId = 1, Text = "help_request" }), timestamp);
        news.Messages.AddOrUpdate(Dated(new MessageInfoData { SenderUserId = 2, RecipientUserId = 1, Text = "help_sent" }), timestamp);
        news.DiplomacyOffers.AddOrUpdate(
            Dated(new DiplomacyOfferData { SenderUserId = 1, RecipientUserId = 5, Type = UserRelationTypeId.Ally, Status = OfferStatusId.Rejected }),
            timestamp);
        news.DiplomacyOffers.AddOrUpdate(Dated(new DiplomacyOfferData { SenderUserId = 4, RecipientUserId = 1, Type = UserRelationTypeId.Ally }), timestamp);
        foreach (var enemy in new[] { 3, -1, 4, -1, 3 })
        {
            // The id is read before Dated raises it: the first battle sees 1005 and is won by the
            // defender, the next sees 1006 and is won by the attacker. As the player always
            // attacks, defeats and victories alternate, beginning with a defeat.
            var result = new BattleResult { Status = id % 2 == 0 ? BattleResultStatusId.AttackerWins : BattleResultStatusId.DefenderWins };
            news.BattleResults.AddOrUpdate(Dated(new BattleResultInfoData { AttackerUserId = 1, DefenderUserId = enemy, Result = result }), timestamp);
        }
        // They are there already, and no news.
        game.Root.ResolveDependency<INotificationService>()!.Clear();

        // Raises the id first and then dates the entry by it, 5000 seconds apart: 1001 is 45000
        // seconds old and 1010 is from now. An eleventh entry would be dated in the future unless
        // the 1010 is raised too.
        T Dated<T>(T data)
            where T : NotificationData
        {
            (data.Id, data.Version, data.CreateTime) = (++id, 1, game.Clock.UnixNow - (5000L * (1010 - id)));
            return data;
        }
    }

    private static void OpenMarket(TestGame game)
    {
        // The player has none yet; the server would send no offers.
        var server = game.Servers.World;
        // Takes the first cell of player 1 without a building, so at least one must be free. A
        // market that exists already is left as it is.
        if (server.Buildings.GetLevel(1, TileBuildingId.Market) == 0)
            server.Buildings.Add(server.Land.Cells.First(cell => cell.UserId == 1 && server.Buildings.At(cell) == null), TileBuildingId.Market, 1);
        game.Open<MarketState>(game.Commands);
        // Offers arrive from the server some time after the screen opens, and the callers that
        // show them need at least one.
        game.Until(() => game.World.Market.Count > 0, "offers");
        game.Step(1);
        // A chosen amount makes the exchange show figures instead of an empty trade.
        game.View<MarketStateBehaviour>().MarketBehaviour.Slider.Value = 3;
    }

    private static void OpenOffers(TestGame game)
    {
        OpenMarket(game);
        game.View<MarketStateBehaviour>().OnClickChangeMenu(1);
    }
}
