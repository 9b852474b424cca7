namespace Ostrel;

/// <summary>How the players of a battle find each other.</summary>
public enum ModelType : byte { Personal = 1, Group, Custom, Race }
