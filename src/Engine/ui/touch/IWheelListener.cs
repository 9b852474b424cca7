namespace Ostrel.Engine;

/// <summary>Components that turn with the mouse wheel: the nearest one from the object below the pointer upwards.</summary>
public interface IWheelListener
{
    void OnWheel(float steps);
}
