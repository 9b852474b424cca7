using KingPos = Ostrel.KingBattle.KingPos;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Game;

/// <summary>
/// What one hears of a battle beside its units: the tune of the moment, each new step, the player's purse and how the kings
/// are. It only looks on, so a battle sounds the same whoever plays it. Names are those of "assets/sounds/uses.json".
/// </summary>
public sealed class BattleSounds : Component
{
    /// <summary>Blows on a king come by the dozen. The first ones alarm; of a long siege one hears ever fewer, or they would drown everything.</summary>
    private const float KingHitSeconds = 0.7f, SiegeHitSeconds = 4, SiegeEndSeconds = 5;
    private const float CoinSeconds = 0.12f;

    /// <summary>A round's pay comes with its end, and is heard after it. Gold that comes later in a build step is from a sale.</summary>
    private const float PaySeconds = 1, PayDelay = 1.2f;

    /// <summary>Many lumberjacks bring some every second.</summary>
    private const float LumberSeconds = 8;

    /// <summary>Victory and defeat are heard alone.</summary>
    private const float CelebrationSeconds = 5;

    /// <summary>So many last seconds of building are counted aloud.</summary>
    private const int CountedSeconds = 5;

    private static readonly int
        building = AudioElement.idOf("music of building"),
        fight = AudioElement.idOf("music of a fight"),
        danger = AudioElement.idOf("music of danger"),
        result = AudioElement.idOf("music of the result"),
        roundBegins = AudioElement.idOf("round begins"),
        duelBegins = AudioElement.idOf("PK begins"),
        roundHeld = AudioElement.idOf("round held"),
        income = AudioElement.idOf("income of a round"),
        coin = AudioElement.idOf("creep's gold"),
        lumber = AudioElement.idOf("lumber arrives"),
        leak = AudioElement.idOf("creep leaks"),
        kingStruck = AudioElement.idOf("king struck"),
        kingDies = AudioElement.idOf("king dies"),
        second = AudioElement.idOf("CountDown"),
        lastSecond = AudioElement.idOf("last second");

    private readonly int[] kingHP = new int[3];
    private int music;
    private RoundStep step_;
    private int leaked_;
    private int golds;
    private int lumbers;
    private int secondsLeft;
    private float nextHit;
    private int heardHits;
    private float nextCoin;
    private float payUntil;
    private float nextLumber;

    private static KingBattle kings => KingBattle.Instance;

    protected override void OnUpdate()
    {
        if (UI_PrefabMgr.getCurState() == UISTATE.FINAL)
        {
            changeMusic(result, CelebrationSeconds);
            return;
        }

        if (kings.curround < 1)
        {
            return;
        }

        var step = (RoundStep)kings.step;
        if (step != step_)
        {
            soundStep(step);
            payUntil = step_ is RoundStep.Battle or RoundStep.PK ? Frame.RealTime + PaySeconds : 0;
            step_ = step;
        }

        soundKing(KingPos.West);
        soundKing(KingPos.East);
        if (PlayerManager.player is { } player)
        {
            soundPurse(player);
            soundLeaks(player);
            soundCountdown();
        }

        changeMusic(musicOf(step), 0);
    }

    protected override void OnDisabled() => changeMusic(0, 0);

    private void soundStep(RoundStep step)
    {
        var sound = step switch
        {
            RoundStep.Battle => roundBegins,
            RoundStep.PK => duelBegins,
            RoundStep.Building when step_ is RoundStep.Battle => roundHeld,
            _ => 0,
        };
        AudioManager.playAudio2d(sound, 0);
    }

    /// <summary>Gold that comes in a fight was earned there; between fights only the round's income counts.</summary>
    private void soundPurse(Player player)
    {
        var (golds, lumbers) = (player.golds, player.lumbers);
        if (golds > this.golds && step_ is RoundStep.Battle or RoundStep.PK && Frame.RealTime >= nextCoin)
        {
            nextCoin = Frame.RealTime + CoinSeconds;
            AudioManager.playAudio2d(coin, 0);
        }
        else if (golds > this.golds && Frame.RealTime < payUntil)
        {
            payUntil = 0;
            AudioManager.playAudio2d(income, PayDelay);
        }

        if (lumbers > this.lumbers && Frame.RealTime >= nextLumber)
        {
            nextLumber = Frame.RealTime + LumberSeconds;
            AudioManager.playAudio2d(lumber, 0);
        }

        (this.golds, this.lumbers) = (golds, lumbers);
    }

    private void soundLeaks(Player player)
    {
        var leaked = kings.getGoingToKingCountByPlayerPos(player.position);
        if (leaked > 0 && leaked_ == 0)
        {
            AudioManager.playAudio2d(leak, 0);
        }

        leaked_ = leaked;
    }

    private void soundCountdown()
    {
        var left = PlayerControllerLogic.timeCountDown;
        if (left < secondsLeft && left is > 0 and <= CountedSeconds)
        {
            AudioManager.playAudio2d(left == 1 ? lastSecond : second, 0);
        }

        secondsLeft = left;
    }

    private void soundKing(KingPos side)
    {
        if (kings.getKingMonster(side) is not { } king)
        {
            return;
        }

        int hp = king.residualHP_;
        var before = kingHP[(int)side];
        kingHP[(int)side] = hp;
        if (hp < 1 && before > 0)
        {
            AudioManager.playAudio2d(kingDies, 0);
        }
        else if (hp < before && Frame.RealTime >= nextHit)
        {
            heardHits = Frame.RealTime > nextHit + SiegeEndSeconds ? 1 : heardHits + 1;
            nextHit = Frame.RealTime + Math.Min(KingHitSeconds * heardHits, SiegeHitSeconds);
            AudioManager.playAudioAt(kingStruck, king.transformPosition, 0);
        }
    }

    private static int musicOf(RoundStep step) => step switch
    {
        RoundStep.PKBuilding or RoundStep.PKBuildEnd or RoundStep.PK => danger,
        RoundStep.Battle => isMyKingInDanger() ? danger : fight,
        _ => building,
    };

    private static bool isMyKingInDanger() => PlayerManager.player is { } player && kings.getGoingToKingCountByPlayerPos(player.position) > 0
        && kings.getKingMonster(player.eastOrWest) is { } king && king.residualHP_ * 2L < king.hp;

    /// <summary>The old tune fades below the new one. Who switches music on again hears the tune of that moment, from its beginning.</summary>
    private void changeMusic(int music, float delay)
    {
        if (!AppConfigurator.isBackgroundEnable())
        {
            this.music = 0;
            return;
        }

        if (music == this.music)
        {
            return;
        }

        AudioManager.stopAudioFade(this.music, AudioManager.FadeSeconds);
        AudioManager.playAudioAt(music, Vector3.Zero, delay);
        this.music = music;
    }
}
