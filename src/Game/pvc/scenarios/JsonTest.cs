namespace Ostrel.Game;

/// <summary>Reads a record whose class has fields of its own and others from its base.</summary>
public static class JsonTest
{
    public class A
    {
        public string name = "";
        public string displayName = "";
    }

    public class B : A
    {
        public int hp;
        public int speed;
    }

    [NoCaller("for tools: tools/battle --run calls it by its name")]
    public static string strToObject() =>
        JsonMapper.ToObject<B>("""{"name":"123","displayName":"345","hp":20,"speed":80}""").displayName;
}
