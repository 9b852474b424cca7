namespace Ostrel.Game;

/// <summary>Nothing in particular: what a row carries that has no details of its own.</summary>
public class DetailInfo;
