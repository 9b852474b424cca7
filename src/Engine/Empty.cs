/*
 * Declares one empty static class that holds no state or behaviour.
 */
namespace Ostrel.Engine;

internal static class Placeholder;
