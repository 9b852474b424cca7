namespace Ostrel.Engine;

/// <summary>Something see-through, and how far it is from the camera.</summary>
internal readonly record struct Sheer(Renderer Renderer, Surface Surface, float Distance);
