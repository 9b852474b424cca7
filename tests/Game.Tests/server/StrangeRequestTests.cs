using System.Reflection;
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>A player whose client sends every command with values that no honest one sends.</summary>
public sealed class StrangeRequestTests : IDisposable
{
    private const int Rounds = 12;
    private static readonly Type[] leftOut = [typeof(Login), typeof(Logout)];


    /// <summary>After them the others would have nothing to work on.</summary>
    private static readonly Type[] ends = [typeof(DisbandGuild), typeof(LeaveGuild), typeof(TransferGuild), typeof(DropRaceTeam)];

    private readonly TestServer server = new();
    private readonly Random random = new(7);

    public void Dispose() => server.Dispose();

    [Fact]
    public void Every_command_is_answered_or_refused_and_none_fails()
    {
        var ann = server.Connect("ann");
        var bob = server.Connect("bob");
        server.Change(store => store.Change("UPDATE player SET level = 30, diamonds = 100000, spirit_souls = 100000, guild_points = 100000"));
        var types = typeof(Request<>).Assembly.GetTypes()
            .Where(type => type.IsClass && type.GetInterfaces().Any(part => part.IsGenericType && part.GetGenericTypeDefinition() == typeof(Request<>)) && !leftOut.Contains(type))
            .OrderBy(type => ends.Contains(type)).ThenBy(type => type.Name, StringComparer.Ordinal).ToArray();
        var sent = new Dictionary<long, string>();
        for (var round = 0; round < Rounds; round++)
        {
            // The last round may have ended them.
            ann.Ask(new CreateGuild(ann.PlayerID, "Wolves" + round, ""));
            ann.Ask(new CreateRaceTeam(ann.PlayerID, "Foxes" + round, "", 1));
            var again = ann.LogIn("ann");
            var (guild, team) = (again.guild.id_, again.raceTeamID);
            foreach (var type in types)
            {
                var constructor = type.GetConstructors().MaxBy(constructor => constructor.GetParameters().Length);
                var values = constructor.GetParameters().Select(parameter => parameter.Name switch
                {
                    "playerID" => ann.PlayerID,
                    "guildID" => guild,
                    "teamID" => team,
                    _ when parameter.ParameterType == typeof(long) && random.Next(2) == 0 => bob.PlayerID,
                    _ => any(parameter.ParameterType, 2),
                }).ToArray();
                var request = (Message)constructor.Invoke(values);
                var tag = ann.NextTag();
                sent.Add(tag, request.ToString());
                ann.Send(request.frameID, request.toMap(), "A00000", tag);
            }

            ann.Ask(new GetBackpack(ann.PlayerID));
        }

        var failed = ann.Heard.Where(packet => !packet.isRequest()).Select(packet => NetBeanKVMap.unpack(NetBuf.wrap(packet.getCommandData())))
            .Where(answer => answer.getErrorCode() == ClientRequest.InternalError).Select(answer => sent[answer.getEtag()]);
        Assert.Empty(failed);
    }

    private object any(Type type, int depth)
    {
        if (type == typeof(string))
        {
            return pick(null, "", "x", new string('y', 300), "%'\n[");
        }

        if (type.IsPrimitive)
        {
            var number = pick(0L, 1L, 2L, 3L, 10L, -1L, 71L, 101L, 200L, long.MaxValue);
            return Convert.ChangeType(type == typeof(byte) ? (byte)number : type == typeof(short) ? (short)number : type == typeof(int) ? (int)number : number, type);
        }

        if (type == typeof(byte[]))
        {
            return pick(null, [], new byte[] { 1, 2, 3 });
        }

        if (depth == 0 || random.Next(4) == 0)
        {
            return null;
        }

        if (type.IsGenericType)
        {
            var list = Activator.CreateInstance(type);
            for (var i = random.Next(3); i > 0; i--)
            {
                if (any(type.GetGenericArguments()[0], depth - 1) is { } entry)
                {
                    type.GetMethod("AddLast", [type.GetGenericArguments()[0]]).Invoke(list, [entry]);
                }
            }

            return list;
        }

        var record = Activator.CreateInstance(type);
        foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Instance))
        {
            field.SetValue(record, any(field.FieldType, depth - 1));
        }

        return record;
    }

    private T pick<T>(params T[] values) => values[random.Next(values.Length)];
}
