/*
 * Lights the lobby's red dots and queues the login messages. OnCreated calls listenForNews and
 * tellMessages, while askForNews runs each time the lobby is enabled and sends the questions whose
 * answers set the dots. ShowLobbyTagResponse sets most of them from one answer; goods, mail and
 * guild applications change single dots when they come. Two results are used elsewhere: OnUpdate
 * compares ripeAt with the clock, and UI_Control_HeroWear reads HeroNameCurCanWear when it opens.
 */
namespace Ostrel.Game;

// What waits for the player: the red dots of the lobby.
public partial class UI_Controler_Lobby
{
    private const byte Leader = 1, General = 2;

    /// <summary>
    /// A worn value of 0 means that the place is empty. The order counts: BackpackGoods takes the
    /// last match, so Weapon goes before all others.
    /// </summary>
    private static readonly (Equipment.EquipmentPosition position, Func<HeroEquipmentPack, int> worn)[] places =
    [
        (Equipment.EquipmentPosition.Armor, static hero => hero.armor_),
        (Equipment.EquipmentPosition.Belt, static hero => hero.belt_),
        (Equipment.EquipmentPosition.Caliga, static hero => hero.caliga_),
        (Equipment.EquipmentPosition.Helmet, static hero => hero.helmet_),
        (Equipment.EquipmentPosition.Necklace, static hero => hero.ring_),
        (Equipment.EquipmentPosition.Weapon, static hero => hero.weapon_),
    ];

    /// <summary>When the next tree is ripe.</summary>
    private float ripeAt = float.MaxValue;

    /// <summary>Somebody has applied to the player's guild.</summary>
    public void LobbyGetOstrelApply() => this.getApplications(1, Applications, quietly: true);

    private void listenForNews()
    {
        // The lambdas keep this hub itself and don't look up _instance again later.
        var hub = UI_TolvManager._instance;
        Listen(() => ref hub.allGood, BackpackGoods);
        Listen(() => ref MessageManager.Instance.newMail, NewMail);
        Listen(() => ref hub.notifyLobbyUpdateActivity, NotifyLobbyUpdateActivity);
    }

    /// <summary>What the server said at the login runs over the lobby again and again.</summary>
    private static void tellMessages()
    {
        var hub = UI_TolvManager._instance;
        foreach (var message in PlayerManager.Instance.message_ ?? [])
        {
            var text = message.message_?.First?.Value;
            // Each new lobby goes through message_ again and doesn't empty it, so without
            // IsRepeated the same text would be queued once more.
            if (!string.IsNullOrEmpty(text) && !hub.IsRepeated(text))
            {
                hub.ProQueueExLength();
                hub.mGameBroadCastList.Add(new(() => text, static () => Texts.Get("LobbyChatSys"), 1, true, 0));
            }
        }
    }

    private void askForNews()
    {
        // A practice without an account begins here, too.
        if (PlayerManager.myPlayer == null)
        {
            return;
        }

        refreshPlayer();
        // The answer has no handler here; BackpackGoods hears of the goods through hub.allGood.
        this.Ask(new GetBackpack(Lobby.Me), quietly: true);
        if (UIManager.appShareEnabled)
        {
            // Friends may have brought him some meanwhile.
            this.Ask(UI_ControlerZOVShare.Question, quietly: true);
        }

        PlayerAction.Instance.QueryLobbyShowTag(this, ShowLobbyTagResponse);
        var hub = UI_TolvManager._instance;
        hub.AskForPackages();
        bottom.LabelUnLockHeroCount.Text = PlayerManager.Instance.heroEquipmentPacks.Count.ToString();
        bottom.BuildUpRedDotGo.Active = hub.RewardMonsterList.Count > 0
            || PlayerAction.Instance.getNextJinPoCollectSec() < 1 || PlayerAction.Instance.getNextDiamondsCollectSec() < 1;
    }

    private void ShowLobbyTagResponse(LobbyPack tags)
    {
        // With 90 seconds left at time 100 this is 190, and from then on OnUpdate lights the smelt
        // dot without another question.
        ripeAt = Frame.Time + tags.farmremainsec_;
        var hub = UI_TolvManager._instance;
        right.TaskRedDotGo.Active = tags.newachievement_ != 0 || tags.newdailyquest_ != 0;
        top.MailRedDotGo.Active = tags.newmail_ != 0;
        bottom.SmeltRedDotGo.Active = tags.newfruitsmelt_ != 0 || tags.newequipmentupgrade_ != 0 || tags.farmremainsec_ == 0;
        bottom.OstrelRedDotGo.Active = tags.newostrelapplication_ != 0;
        right.ActivityRedDotGo.Active = tags.newactivity_ != 0 || !string.IsNullOrEmpty(ActivityManager.newInstallAppGift);

        var account = PlayerManager.myPlayer.playerID.ToString();
        // Has to be read before the file is written anew below. A 0 lights the replay dot once
        // there are records.
        hub.isRepay = RecordHelper.LoadIsReplayFormFile(account);
        var hasRecords = tags.recordruleid_ is >= RecordHelper.RL_1V1 and <= RecordHelper.RL_4V4;
        hub.isReplayRedDot = hasRecords && (hub.isReplayRedDot || hub.isRepay == 0);
        // Without records a 0 is written, so the next record lights the dot. The range check above
        // keeps the last number from falling below 0: RL_1V1 itself gives 0.
        RecordHelper.createAndWriteRepalyFile(account, hasRecords ? hub.isRepay : 0, (hasRecords ? tags.recordruleid_ : RecordHelper.RL_4V4) - RecordHelper.RL_1V1);
    }

    /// <summary>Whether a hero could put on something that he has no piece for. The last one found is shown first among his equipment.</summary>
    private void BackpackGoods(List<Goods> goods)
    {
        // Goes by place first, then by hero: if one hero lacks a belt and another a weapon, and
        // the backpack holds both, the one without a weapon is taken.
        var waits = places.Where(static place => GoodsAction.Instance.getEquipmentByPos(place.position) is { Count: > 0 })
            .SelectMany(static place => PlayerManager.Instance.heroEquipmentPacks.Where(hero => place.worn(hero) == 0)).LastOrDefault();
        UI_TolvManager._instance.HeroNameCurCanWear = waits?.heroname_ ?? "";
        bottom.HeroWearRedDotGo.Active = waits != null;
    }

    /// <summary>
    /// No applications, or a null list, put the dot out for everybody. Otherwise only a Leader or
    /// General gets it lit here; for other members it stays as it was.
    /// </summary>
    private void Applications(GetGuildApplications.Answer answer)
    {
        if (answer.applications is not { Count: > 0 })
        {
            bottom.OstrelRedDotGo.Active = false;
        }
        else if (PlayerManager.Instance.member is { position_: Leader or General })
        {
            bottom.OstrelRedDotGo.Active = true;
        }
    }

    /// <summary>He may have lost a battle by staying away from it.</summary>
    private void refreshPlayer() => this.Ask(new RefreshPlayer(Lobby.Me), quietly: true);

    private void NewMail()
    {
        refreshPlayer();
        // Goes out first, since the answer can only light it: one unread mail is enough, and a
        // null list leaves it as it is.
        top.MailRedDotGo.Active = false;
        this.Ask(new GetMails(Lobby.Me, App.systemLanguage), answer => top.MailRedDotGo.Active |= answer.mails?.Any(static mail => mail.readed_ == 0) == true, quietly: true);
    }
}
