/*
 * Builds the Answer, Notice and Broadcast message types by reflection, each once with empty values
 * and once with extreme ones, and feeds them to whichever receivers claim their id. Messages lists
 * the cases, make invents the constructor arguments, and the test delivers the packed message,
 * then steps the battle and its UI so that whatever was stored is used too. The constructor sets
 * static state such as App.battleStarted_ and Dispose puts it back, around each case, as xUnit
 * makes a new instance for it.
 */
namespace Ostrel.Game.Tests;

/// <summary>Servers change, and links are listened to: whatever a message holds, the client takes what it can use and goes on.</summary>
public sealed class StrangeAnswerTests : IDisposable
{
    private readonly TestBattle battle = new();
    private readonly NetComponent net = new();
    private readonly UINetCom lobby = new();

    static StrangeAnswerTests() => ComputerBattle.loadTables();

    public StrangeAnswerTests()
    {
        var answers = new ComputeResponseListener();
        CommandLayer.Instance.setResponseListener(answers, answers);
        net.kingNetComp_ = new KingNetComponent();
        App.battleStarted_ = true;
        NetPerference.Instance.computeNodeID_ = "C00001";

        // It listens as long as somebody is signed in.
        _ = UIManager.getLobbyData();
    }

    public void Dispose()
    {
        App.battleStarted_ = false;
        UIManager.resetLobbyData();
        net.cancelAllCmdResend();
        (NetPerference.Instance.playerID, NetPerference.Instance.computeNodeID_) = (0, null);
        CommandLayer.Instance.setRequestListener(null);
        CommandLayer.Instance.setResponseListener(null, null);
        battle.Dispose();
    }

    public static TheoryData<string, bool> Messages()
    {
        TheoryData<string, bool> messages = [];
        // The three names form one pattern, so being a Message is required with each of them.
        foreach (var type in typeof(Message).Assembly.GetTypes().Where(type => type.IsAssignableTo(typeof(Message)) && type.Name is "Answer" or "Notice" or "Broadcast"))
        {
            // A record's bytes are the playback's to read.
            if (type == typeof(DownloadRecord.Answer))
            {
                continue;
            }

            messages.Add(type.FullName.Found(), false);
            messages.Add(type.FullName, true);
        }

        return messages;
    }

    [Theory]
    [MemberData(nameof(Messages))]
    public void A_message_without_values_or_with_absurd_ones_does_no_harm(string name, bool isAbsurd)
    {
        var type = typeof(Message).Assembly.GetType(name);
        var constructor = type.Found().GetConstructors().MaxBy(constructor => constructor.GetParameters().Length);
        var message = (Message)constructor.Found().Invoke([.. constructor.GetParameters().Select(value => make(value.ParameterType, isAbsurd))]);
        // An Answer keeps its id in a field named ID, which has to be a compile-time constant for
        // GetRawConstantValue to read it. Notices and broadcasts tell theirs through frameID.
        var id = type.Name == "Answer" ? (int)type.GetField("ID").Found().GetRawConstantValue().Found() : message.frameID;
        var command = new RcvCmdAndData("A00000", "QVRN", id, message.toMap(), 0);

        // The three checks are independent: an id that several receivers claim is delivered to
        // each of them.
        if (lobby.claims.Contains(id))
        {
            lobby.receive(command);
        }

        if (net.claims.Contains(id))
        {
            net.receive(command);
        }

        if (net.kingNetComp_.Found().claims.Contains(id))
        {
            net.kingNetComp_.receive(command);
        }

        battle.manager.fixedUpdate();
        new ComputerResponseUI(battle.manager).update();

        // Refusals are logged, too. Only what failed carries an exception.
        Assert.DoesNotContain(Faults.Take(), fault => fault.Contains("Exception"));
    }

    private static object? make(Type type, bool isAbsurd)
    {
        // The empty case gives zeros for value types and null for strings, arrays, lists and
        // records.
        if (!isAbsurd)
        {
            return type.IsValueType ? Activator.CreateInstance(type) : null;
        }

        if (type == typeof(string))
        {
            return "\n[x]{0}";
        }

        if (type == typeof(byte[]))
        {
            return new byte[] { 0, 0, 9, 9, 1 };
        }

        if (type.IsValueType)
        {
            // A value type used in a message needs a public static MaxValue here, as int has with
            // 2147483647.
            return type.GetField("MaxValue").Found().GetValue(null);
        }

        var made = Activator.CreateInstance(type).Found();
        if (type.IsGenericType)
        {
            var element = type.GetGenericArguments()[0];
            // LinkedList has an AddLast for a value and one for a node, so the element type has to
            // pick the overload.
            type.GetMethod("AddLast", [element]).Found().Invoke(made, [make(element, isAbsurd)]);
            return made;
        }

        // Records and lists inside a record stay as its constructor left them, which also ends the
        // recursion for a record that holds its own type.
        foreach (var field in type.GetFields().Where(field => !field.IsStatic && (field.FieldType.IsValueType || field.FieldType == typeof(string))))
        {
            field.SetValue(made, make(field.FieldType, isAbsurd));
        }

        return made;
    }
}
