using System.Diagnostics;
using System.Globalization;
using System.Threading.Tasks;
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>The way of two friends: from the title over an invitation into a battle, and back into the room.</summary>
public sealed class FriendsTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("ostrel").FullName;
    private readonly ServerHost server;
    private readonly List<Process> friends = [];

    public FriendsTests() => server = ServerHost.Start(Path.Combine(folder, "server"));

    public void Dispose()
    {
        foreach (var friend in friends)
        {
            // Ends its display too.
            friend.Kill(entireProcessTree: true);
            friend.Dispose();
        }

        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    [Trait("Takes", "minutes")]
    public async Task They_meet_fight_and_can_play_again()
    {
        var host = sitDown(Friend.Host);
        Assert.Equal(Friend.IsHere, await host.StandardOutput.ReadLineAsync());
        var guest = sitDown(Friend.Guest);

        // Whoever gives up would leave the other one waiting.
        await foreach (var evening in Task.WhenEach(endOf(host), endOf(guest)))
        {
            await evening;
        }
    }

    private static async Task endOf(Process friend)
    {
        var trouble = await friend.StandardError.ReadToEndAsync();
        await friend.WaitForExitAsync();
        Assert.True(friend.ExitCode == 0, trouble);
    }

    private Process sitDown(string who)
    {
        var start = new ProcessStartInfo("dotnet")
        {
            ArgumentList = { typeof(Friend).Assembly.Location, who, server.Gateway.Port.ToString(CultureInfo.InvariantCulture) },
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };

        // Their accounts and settings lie apart.
        start.Environment["XDG_DATA_HOME"] = Directory.CreateDirectory(Path.Combine(folder, who)).FullName;
        var friend = Process.Start(start);
        friends.Add(friend);
        return friend;
    }
}
