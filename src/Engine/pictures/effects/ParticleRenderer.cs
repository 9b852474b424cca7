namespace Ostrel.Engine;

/// <summary>Shows the particle system of the same object. Without a texture particles are soft discs.</summary>
public sealed class ParticleRenderer : Renderer
{
    private ParticleSystem? system;

    /// <summary>Draws particles out along their way: seconds of it that they cover.</summary>
    public float Stretch;

    internal ParticleSystem? System => system.Alive() ? system : system = Get<ParticleSystem>();

    public override Bounds WorldBounds
    {
        get
        {
            if (System is not { Count: > 0 } shown)
                return new Bounds(Object.Position, default);
            var first = shown.Particles[0].Position;
            var (min, max, size) = (first, first, 0f);
            foreach (ref readonly var particle in shown.Particles)
            {
                min = Vector3.Min(min, particle.Position);
                max = Vector3.Max(max, particle.Position);
                size = Math.Max(size, particle.Size);
            }
            var bounds = Bounds.Between(min - new Vector3(size), max + new Vector3(size));
            return shown.MovesWith is { } frame ? bounds.ToWorld(frame) : bounds;
        }
    }
}
