namespace Ostrel.Game;

/// <summary>A phone's store of secrets. The game keeps none: who has an account types his password, and a guest is known by his device.</summary>
public sealed class KeyChain;
