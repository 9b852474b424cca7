namespace Ostrel.Game;

/// <summary>A number that flies up over the field.</summary>
public partial class UI_FlyNum : Component
{
    public void Init(Vector3 worldPos, int num, bool plusMark)
    {
    }
}
