/*
 * Fills a span of quads from the particles of a system, one quad for each record in the same
 * order. The length of the span sets how many are made, so the system must hold at least that many
 * particles. Without a frame to move with, positions and velocities are taken as world values.
 */
namespace Ostrel.Engine;

/// <summary>Turns the records of a particle system into quads of the picture.</summary>
internal static class BillboardMaker
{
    internal static void Add(ParticleSystem system, ParticleRenderer shown, Material? material, int layer, in View view, Span<Billboard> quads)
    {
        var frame = system.MovesWith;
        var tint = material?.Colour ?? Vector4.One;
        var scale = frame == null ? 1 : frame.WorldScale.X;
        var particles = system.Particles;
        for (var i = 0; i < quads.Length; i++)
        {
            ref readonly var particle = ref particles[i];
            var age = particle.Age;
            var half = particle.Size * scale * Steps.At(system.SizeOverLife, age, 1);
            var (sine, cosine) = MathF.SinCos(particle.Rotation * (MathF.PI / 180));
            var across = new Vector2(cosine, sine) * half;
            var along = new Vector2(-sine, cosine) * half;
            if (shown.Stretch > 0)
            {
                var speed = frame == null ? particle.Velocity : Space.Rotate(frame.Rotation, particle.Velocity);
                var way = new Vector2(Vector3.Dot(speed, view.Right), Vector3.Dot(speed, view.Up));
                // Slower than 0.001 across the picture there is no direction to normalise, and the
                // particle's own rotation stays. With half 0.5, speed 3 straight up and stretch
                // 0.1, across is (0.5, 0) and along is (0, 0.8).
                if (way.LengthSquared() > 1e-6f)
                {
                    var direction = Vector2.Normalize(way);
                    across = new Vector2(direction.Y, -direction.X) * half;
                    along = direction * (half + way.Length() * shown.Stretch);
                }
            }
            quads[i] = new Billboard
            {
                Centre = frame == null ? particle.Position : frame.ToWorld(particle.Position),
                Across = across,
                Along = along,
                Colour = QuadVertex.Pack(particle.Colour * tint * Steps.At(system.ColourOverLife, age, Vector4.One)),
                Layer = layer,
            };
        }
    }
}
