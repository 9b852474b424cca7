/*
 * Declares an empty static class that holds no state or behaviour.
 */
namespace Ostrel.Game;

internal static class Placeholder;
