namespace Ostrel.Engine;

/// <summary>Components that turn with the mouse wheel: the nearest one from the object below the pointer upwards.</summary>
public interface IWheelListener
{
    /// <summary>Otherwise the next one upwards turns.</summary>
    bool TurnsWithWheel => true;

    void OnWheel(float steps);
}
