namespace Ostrel.Game;

/// <summary>Explains a fighter outside of battles.</summary>
public partial class MonsterDetailControll : Component
{
    public string monsterName;

    public void ShowUI()
    {
    }
}
