namespace Ostrel.Game;

/// <summary>Which of the king's buttons can be used.</summary>
public readonly struct KingButtons(bool health, bool attack, bool regeneration, bool heal)
{
    public bool showUpgradeHealth => health;
    public bool showUpgradeAttack => attack;
    public bool showUpgradeRegeneration => regeneration;
    public bool showHeal => heal;
}
