using StartOrStop = Ostrel.KingMananger.StartOrStop;

namespace Ostrel.Game;

// What the king does and what is done for him, as it shows on him and around him.
public sealed partial class KingController
{
    /// <summary>Below him, by their names.</summary>
    private readonly Dictionary<string, KingEmit> emitters = [];

    /// <summary>Where his wave runs out.</summary>
    private KingTrailTarget? waveTarget_;
    private SkillCameraShake? camShake_;

    private void findEmitters()
    {
        waveTarget_ = Object.Parent?.Child(kingPos_ == KingBattle.KingPos.East ? AstarDbgStr.EastWaveTarget : AstarDbgStr.WestWaveTarget)?.Get<KingTrailTarget>();
        Logger.Assert(waveTarget_ != null, "waveTarget_ no waveTrailTarget");
        foreach (var emitter in Object.GetAllInTree<KingEmit>(true))
        {
            emitters[emitter.Object.Name] = emitter;
            emitter.m_target = waveTarget_;
        }
    }

    private void fire(string emitter, bool atOnce = false, bool loop = false, SkillCameraShake? shake = null)
    {
        if (!emitters.TryGetValue(emitter, out var found))
        {
            return;
        }

        if (atOnce)
        {
            found.trigger(loop, shake);
        }
        else
        {
            found.post(loop, shake);
        }
    }

    private void showSacrifice(StartOrStop state)
    {
        if (state != StartOrStop.Stop)
        {
            fire(AstarDbgStr.ImmoEmitter, atOnce: true, loop: true);
        }
        else if (emitters.TryGetValue(AstarDbgStr.ImmoEmitter, out var fire))
        {
            fire.close();
        }
    }

    /// <summary>The wave sets off, as far as it strikes.</summary>
    private void playWaveEffect(bool fromNetwork, V2 targetDir)
    {
        stopAiming();
        var way = new Vector3(targetDir.x, 0, targetDir.z);
        if (way != Vector3.Zero && waveTarget_.Alive() && waveOf(myData_) is { } wave)
        {
            waveTarget_.Object.Position = Object.Position + Vector3.Normalize(way) * (KingSkill.reachOf(wave) / 1000f);
        }

        fire(AstarDbgStr.WaveEmitter, shake: shakeFor(KingSkill.WaveWait, !fromNetwork));
        fire(AstarDbgStr.BladeEmitter);
        animation_.emitSkill(AstarDbgStr.waveAnimation);
    }

    /// <param name="uiRequest">The local player casts it, and the logic has yet to hear of it.</param>
    private void handleQuakeGround(bool uiRequest)
    {
        fire(AstarDbgStr.ShakeEmitter, shake: shakeFor(KingSkill.QuakeGroundWait, uiRequest));
        animation_.emitSkill(AstarDbgStr.shake);
        if (uiRequest)
        {
            KingSkill.notifyLogicToQuakeGround(myData_);
        }
    }

    /// <summary>It keeps the length of the first skill that needed it.</summary>
    private SkillCameraShake shakeFor(float seconds, bool manual)
    {
        if (!camShake_.Alive())
        {
            camShake_ = Object.Add<SkillCameraShake>();
            camShake_.duration_ = seconds;
        }

        (camShake_.manualEmit_, camShake_.enemyKing_) = (manual, !isMine);
        return camShake_;
    }

    private static KingShockWave? waveOf(Monster king) => king.skillComputers is [KingShockWave wave, ..] ? wave : null;
}
