using System.Diagnostics.CodeAnalysis;

namespace Ostrel.Server;

/// <summary>The commands by their ids.</summary>
public sealed class CommandTable
{
    private readonly Dictionary<int, Action<ClientRequest>> commands = [];

    /// <summary>A command that is answered with what <paramref name="handle"/> returns.</summary>
    public void Answer(int commandID, Func<ClientRequest, NetBeanKVMap> handle) =>
        commands.Add(commandID, request => request.Answer(handle(request)));

    /// <summary>A command that needs no answer, or gets it later through <see cref="ClientRequest.Answer"/>.</summary>
    public void Take(int commandID, Action<ClientRequest> handle) => commands.Add(commandID, handle);

    /// <summary>A command of the catalogue whose answer carries values. None answers with nothing but success.</summary>
    public void Answer<TRequest, TAnswer>(Func<ClientRequest, TRequest, TAnswer> handle)
        where TRequest : Request<TRequest, TAnswer>
        where TAnswer : Message<TAnswer> =>
        Take<TRequest>((request, values) => request.Answer(handle(request, values)));

    /// <summary>A command of the catalogue that is answered later, or not at all.</summary>
    public void Take<TRequest>(Action<ClientRequest, TRequest> handle)
        where TRequest : Request<TRequest> =>
        Take(TRequest.ID, request => handle(request, TRequest.read(request.Values)));

    /// <summary>A command of a player who has logged in. Nobody can send it in another's name.</summary>
    public void AnswerPlayer<TRequest, TAnswer>(Func<long, TRequest, TAnswer> handle)
        where TRequest : Request<TRequest, TAnswer>
        where TAnswer : Message<TAnswer> =>
        TakePlayer<TRequest>((request, values) => request.Answer(handle(request.Client.PlayerID, values)));

    /// <summary>A player's command that is answered later, with nothing but success, or not at all.</summary>
    public void TakePlayer<TRequest>(Action<ClientRequest, TRequest> handle)
        where TRequest : Request<TRequest> =>
        Take(TRequest.ID, request =>
        {
            if (request.Client.IsOutdated && request.Target == Sessions.ServiceNode)
            {
                // Clients go back to the login then.
                throw new Refusal(ErrorCodes.EC_Service_Unavailable, new DateTimeOffset(Clock.Now).ToUnixTimeMilliseconds().ToString());
            }

            if (request.Client.PlayerID == 0)
            {
                // His player may have logged in elsewhere while this client was asleep: then the word of it was lost, and nothing would tell him
                // why his lobby is dead.
                request.Client.Tell(Sessions.ServiceNode, new KickOut(request.Client.ID));
                request.Refuse(ErrorCodes.Ec_Gone, "Log in first.");
                return;
            }

            var values = TRequest.read(request.Values);
            Claim<TRequest>.Check(request, values);
            handle(request, values);
        });

    internal bool TryFind(int commandID, [NotNullWhen(true)] out Action<ClientRequest>? command) => commands.TryGetValue(commandID, out command);
}
