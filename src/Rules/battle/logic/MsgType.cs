namespace Ostrel;

/// <summary>What the battle tells the player in passing.</summary>
public enum MsgType { RoundInfo, UpgradeKing, TreatKing, RoundStatistic, KingSkill, PKResult }
