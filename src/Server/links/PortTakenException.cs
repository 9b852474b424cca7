namespace Ostrel.Server;

/// <summary>The system only says that some address is in use, and a server needs three ports.</summary>
internal sealed class PortTakenException(int port, Exception cause) : IOException($"Port {port} is taken by another program.", cause);
