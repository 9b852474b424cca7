namespace Ostrel.Engine;

/// <summary>Where objects and their widgets lie on the flat of the interface.</summary>
internal static class FlatPlace
{
    /// <summary>The object's own placement below its parent. One that turns away from the viewer gets narrower.</summary>
    internal static Matrix3x2 Of(SceneObject thing)
    {
        var (position, scale, rotation) = (thing.LocalPosition, thing.LocalScale, thing.LocalRotation);
        if (rotation.IsIdentity)
        {
            return new Matrix3x2(scale.X, 0, 0, scale.Y, position.X, position.Y);
        }

        var right = Space.Rotate(rotation, Vector3.UnitX) * scale.X;
        var up = Space.Rotate(rotation, Vector3.UnitY) * scale.Y;
        return new Matrix3x2(right.X, right.Y, up.X, up.Y, position.X, position.Y);
    }

    /// <summary>The smallest area around another one that was moved, scaled and turned.</summary>
    internal static Area Around(in Area area, in Matrix3x2 place)
    {
        if (place.M12 == 0 && place.M21 == 0)
        {
            var (x1, x2) = (area.Left * place.M11 + place.M31, area.Right * place.M11 + place.M31);
            var (y1, y2) = (area.Bottom * place.M22 + place.M32, area.Top * place.M22 + place.M32);
            return new Area(Math.Min(x1, x2), Math.Min(y1, y2), Math.Max(x1, x2), Math.Max(y1, y2));
        }

        var bounds = Area.Nothing;
        for (var i = 0; i < 4; i++)
        {
            bounds = bounds.With(Vector2.Transform(area.Corner(i), place));
        }

        return bounds;
    }

    /// <summary>What the active widgets below the object cover, seen from it; clipping panels count with what they show.</summary>
    internal static Area ContentOf(SceneObject thing)
    {
        var content = Area.Nothing;
        foreach (var child in thing.ChildList)
        {
            if (child.Active && !child.Leaving)
            {
                content = content.With(CoveredBy(child, Of(child)));
            }
        }

        return content;
    }

    /// <summary>What the object and everything below it cover, seen from its parent.</summary>
    internal static Area CoveredBy(SceneObject thing) => CoveredBy(thing, Of(thing));

    private static Area CoveredBy(SceneObject thing, in Matrix3x2 place)
    {
        var covered = Area.Nothing;
        foreach (var component in thing.ComponentList)
        {
            if (component is Panel { Enabled: true, Clips: true } panel)
            {
                return Around(panel.Area, place);
            }

            if (component is Widget { Enabled: true } widget)
            {
                covered = covered.With(Around(widget.Area, place));
            }
        }

        foreach (var child in thing.ChildList)
        {
            if (child.Active && !child.Leaving)
            {
                covered = covered.With(CoveredBy(child, Of(child) * place));
            }
        }

        return covered;
    }
}
