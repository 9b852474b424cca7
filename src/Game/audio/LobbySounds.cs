/*
 * Watches the game's state each frame and listens to account and chat events, turning both into
 * sounds. OnUpdate compares the present state with what the fields remember from the frame before,
 * so a sound marks a change and not a condition that lasts. The music works the same way through
 * isMusicOn, which onReleased resets so that the next update can start the tune again.
 */
namespace Ostrel.Game;

/// <summary>What one hears outside of battles beside the buttons: the camp's tune, and what happens to the account. Names are those of "assets/sounds/uses.json".</summary>
public sealed class LobbySounds : Component
{
    private static readonly int
        music = AudioElement.idOf("music of the lobby"),
        bought = AudioElement.idOf("goods bought"),
        levelGained = AudioElement.idOf("account level gained"),
        message = AudioElement.idOf("message arrives"),
        rivalsFound = AudioElement.idOf("rivals found");

    /// <summary>
    /// Level and account are remembered together, because a higher level counts only for the same
    /// player. Going from account 7 at level 3 to account 9 at level 12 is silent; 12 to 13 on
    /// account 9 is heard.
    /// </summary>
    private long player_;
    private int level_;
    private bool isSeated;
    private bool isMusicOn;

    protected override void OnEnabled()
    {
        // Each handler added here is taken off in OnDisabled; one left behind would be called
        // twice after the next enabling.
        AudioManager.released += onReleased;
        GoodsDelegate.Instance.buyPropResult_ += onBought;
        PlayerDelegate.Instance.buyHeroResponse += onHeroBought;
        FriendDelegate.Instance.friendChatResponse += onFriendSpeaks;
        UIDelegate.Instance.charResponse += onPlayerSpeaks;
    }

    protected override void OnDisabled()
    {
        AudioManager.released -= onReleased;
        GoodsDelegate.Instance.buyPropResult_ -= onBought;
        PlayerDelegate.Instance.buyHeroResponse -= onHeroBought;
        FriendDelegate.Instance.friendChatResponse -= onFriendSpeaks;
        UIDelegate.Instance.charResponse -= onPlayerSpeaks;
    }

    protected override void OnUpdate()
    {
        changeMusic();
        if (PlayerManager.myPlayer is { } player)
        {
            if (player.playerID == player_ && player.level > level_)
            {
                AudioManager.playAudio2d(levelGained, 0);
            }

            (player_, level_) = (player.playerID, player.level);
        }

        var isSeated = ComputeContext.battleManager.table != null;
        if (isSeated && !this.isSeated && UI_PrefabMgr.getCurState() == UISTATE.READY)
        {
            AudioManager.playAudio2d(rivalsFound, 0);
        }

        // Kept up to date in any UI state, so a table taken outside READY isn't announced when
        // READY comes later.
        this.isSeated = isSeated;
    }

    /// <summary>The rooms share it, but the calendar is quiet. A battle's scene brings its own.</summary>
    private void changeMusic()
    {
        var isOn = Participant.getInstance == null && UI_PrefabMgr.getCurState() != UISTATE.DAILY_SIGN && AppConfigurator.isBackgroundEnable();
        // Only a change acts: while the wish and the flag agree, the tune is neither restarted nor
        // faded again.
        if (isOn && !isMusicOn)
        {
            AudioManager.playAudioAt(music, Vector3.Zero, 0);
        }
        else if (!isOn && isMusicOn)
        {
            AudioManager.stopAudioFade(music, AudioManager.FadeSeconds);
        }

        isMusicOn = isOn;
    }

    /// <summary>Also a logout takes all sounds down.</summary>
    private void onReleased() => isMusicOn = false;

    private static void onBought(Goods.GoodsType goodsType, int id, int quantity) => AudioManager.playAudio2d(bought, 0);

    private static void onHeroBought(MonsterBasic? basic) => AudioManager.playAudio2d(bought, 0);

    /// <summary>Who speaks aloud is heard himself.</summary>
    private static void onFriendSpeaks(FriendChartPack? chat)
    {
        // A null message fails the pattern too and stays silent.
        if (chat is { receiver_: not 0, contexttype_: not ChatContent.kAudio })
        {
            AudioManager.playAudio2d(message, 0);
        }
    }

    private static void onPlayerSpeaks(long playerID, byte contextType, byte[] context, byte toWhomType)
    {
        // One's own lines make no sound. While there is no player of one's own, the comparison is
        // with null, so every sender counts as somebody else.
        if (playerID != PlayerManager.myPlayer?.playerID && contextType != ChatContent.kAudio)
        {
            AudioManager.playAudio2d(message, 0);
        }
    }
}
