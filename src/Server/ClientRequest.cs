namespace Ostrel.Server;

/// <summary>A command that a client sent. Until it is answered the client sends it again; it still runs once.</summary>
public sealed class ClientRequest
{
    public const int InternalError = 500;

    /// <summary>What this server doesn't do.</summary>
    public const int NotAvailable = 501;

    private ClientFrame frame;

    internal ClientRequest(Client client, ClientFrame frame)
    {
        Client = client;
        this.frame = frame;
    }

    public Client Client { get; }

    /// <summary>On which it came, or by now a newer one.</summary>
    internal Link Link => Client.Link ?? throw new InvalidOperationException("A command came from nowhere.");

    public int CommandID => frame.CommandID;

    /// <summary>The node that the client addressed.</summary>
    public string Target => frame.Target;

    public NetBeanKVMap Values => frame.Values;

    internal long Etag => Values.getEtag();

    /// <summary>The client has given up waiting and asked for the same anew. What is worked on already answers that.</summary>
    internal void GoOnAs(ClientRequest repetition) => frame = repetition.frame;

    /// <summary>Too early for an answer: the command runs once more when the client sends it again.</summary>
    public void Postpone() => Client.Postpone(CommandID, Etag);

    /// <summary>Tells nothing but success.</summary>
    public void Answer() => Answer((NetBeanKVMap?)null);

    public void Answer(NetBeanKVMap? values)
    {
        values ??= new NetBeanKVMap();
        var etag = Values.getEtag();
        values.setEtag(etag);
        var answer = ServerFrame.Answer(frame, values);
        Client.Remember(CommandID, etag, answer);
        Client.Send(answer);
    }

    public void Answer(Message? values) => Answer(values?.toMap());

    public void Refuse(int errorCode, string? comment = null)
    {
        var values = new NetBeanKVMap();
        values.setErrorCode(errorCode);
        values.setErrorComment(comment);
        Answer(values);
    }
}
