namespace Ostrel;

/// <summary>What the catalogue says about a request besides its values.</summary>
public sealed record CommandInfo(int ID, string Name, CommandTarget Target, bool Replaces, int Retries, Func<NetBeanKVMap, Message> Read);
