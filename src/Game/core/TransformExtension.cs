namespace Ostrel.Game;

public static class TransformExtension
{
    public static Logger logger<T>(this T anything) => Logger.Instance;
}
