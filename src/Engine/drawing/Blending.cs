namespace Ostrel.Engine;

/// <summary>How a surface mixes with what is behind it.</summary>
internal enum Blending { None, Over, Add }
