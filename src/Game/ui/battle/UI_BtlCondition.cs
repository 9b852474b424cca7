namespace Ostrel.Game;

/// <summary>Follows one unit: its life, what it can do and what it is under.</summary>
public partial class UI_BtlCondition : Component
{
    public void Show(int monsterId)
    {
    }

    public void OnForceClose()
    {
    }

    public void Cleanup()
    {
    }
}
