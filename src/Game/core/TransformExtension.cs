/*
 * Gives a value of any type a shorthand for the shared Logger.Instance; the value itself is
 * ignored.
 */
namespace Ostrel.Game;

public static class TransformExtension
{
    [NoCaller("for tools that write where things stand")]
    public static Logger logger<T>(this T anything) => Logger.Instance;
}
