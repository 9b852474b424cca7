namespace Ostrel.Game;

/// <summary>One use of an effect whose particles an imitator draws: where it is and how far it has played.</summary>
public interface IImitatorMounter
{
    int getID();

    /// <summary>It wants to be seen.</summary>
    bool isAlive();

    /// <summary>Begins again at its end.</summary>
    bool isLoop();

    /// <summary>Steps of 0.025 seconds since it began.</summary>
    int getStepID();

    /// <summary>Seconds since it began.</summary>
    float lifeTimer();
    Matrix4x4 getMatrix();

    /// <summary>It has been shown in this frame.</summary>
    void onStepDone(float deltaTime);
}
