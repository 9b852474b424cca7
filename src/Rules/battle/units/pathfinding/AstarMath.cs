namespace Ostrel;

/// <summary>
/// Roots, angles and rotations in integers. Angles are hundredths of a degree from 0 along +x
/// over 9000 along +z; sines and cosines are scaled by 10000.
/// </summary>
public static class AstarMath
{
    public const int TrigonometricScale = 10000;
    public const int AngleScale = 100;
    public const int Angle45 = 4500;
    public const int Angle90 = 9000;
    public const int Angle180 = 18000;
    public const int Angle270 = 27000;
    public const int Angle360 = 36000;

    private static readonly int[] SinValues = makeSines();
    internal static readonly int[] TanValues = makeTangents();

    /// <summary>Index of the last of the first <paramref name="count"/> sorted values that is not above the value sought.</summary>
    public static int lower_bound(int[] values, int valueToFind, int count)
    {
        var first = 0;
        var left = count;
        while (left > 0)
        {
            var half = left / 2;
            if (values[first + half] < valueToFind)
            {
                first += half + 1;
                left -= half + 1;
            }
            else
            {
                left = half;
            }
        }

        if (first == 0)
        {
            return 0;
        }

        if (first == count)
        {
            return count - 1;
        }

        return values[first] == valueToFind ? first : first - 1;
    }

    public static int sqrt(long x)
    {
#pragma warning disable RS0030 // a square root is exactly rounded by definition, so it is equal on every machine
        return (int)Math.Sqrt(100 * x) / 10;
#pragma warning restore RS0030
    }

    /// <summary>Scales a vector to a length. The vector must not be zero.</summary>
    [NoCaller("one of several forms; the others are in use")]
    public static void normalize(ref V2 v, long toLen)
    {
        long length = sqrt((long)v.x * v.x + (long)v.z * v.z);
        v.x = (int)(v.x * toLen / length);
        v.z = (int)(v.z * toLen / length);
    }

    private static int[] makeSines()
    {
        var values = new int[Angle90 + 1];
#pragma warning disable RS0030 // rounded down far from any whole number, except for the entries set below
        for (var i = 0; i <= Angle90; i++)
        {
            values[i] = (int)Math.Floor(TrigonometricScale * Math.Sin(i / 100.0 * Math.PI / 180));
        }
#pragma warning restore RS0030
        // One below the exact half: the value with which all clients have always turned.
        values[3000] = 4999;
        values[Angle90] = TrigonometricScale;
        return values;
    }

    private static int[] makeTangents()
    {
        var values = new int[Angle90 + 1];
#pragma warning disable RS0030 // as above
        for (var i = 0; i < Angle90; i++)
        {
            values[i] = (int)Math.Floor(TrigonometricScale * Math.Tan(i / 100.0 * Math.PI / 180));
        }
#pragma warning restore RS0030
        values[Angle45] = 9999;
        values[Angle90] = int.MaxValue;
        return values;
    }

    public static int sin(int angle)
    {
        var a = Math.Abs(angle) % Angle360;
        int value;
        if (a > Angle270)
        {
            value = -SinValues[Angle360 - a];
        }
        else if (a > Angle180)
        {
            value = -SinValues[a - Angle180];
        }
        else if (a > Angle90)
        {
            value = SinValues[Angle180 - a];
        }
        else
        {
            value = SinValues[a];
        }

        return angle < 0 ? -value : value;
    }

    public static int cos(int angle) => sin(angle + Angle90);

    /// <summary>The angle at a circle's centre between two points on it that are <paramref name="pointDist"/> apart, up to 90 degrees.</summary>
    public static int angleOfPointsOnCircle(long pointDist, long circleR)
    {
        var cosine = TrigonometricScale - pointDist * pointDist * TrigonometricScale / (2 * circleR * circleR);
        if (cosine is < 0 or > 9999)
        {
            Logger.Assert(false, cosine);
        }

        return Angle90 - lower_bound(SinValues, (int)cosine, SinValues.Length);
    }

    /// <summary>Direction of a vector. A fourth-quadrant vector flat enough gives 36000, not 0.</summary>
    public static int angle(V2 v)
    {
        if (v.z == 0)
        {
            return v.x < 0 ? Angle180 : 0;
        }

        if (v.x == 0)
        {
            return v.z > 0 ? Angle90 : Angle270;
        }

        var slope = v.z * TrigonometricScale / v.x;
        var acute = lower_bound(TanValues, slope < 0 ? -slope : slope, Angle90 + 1);
        if (v.x > 0)
        {
            return v.z > 0 ? acute : Angle360 - acute;
        }

        return v.z > 0 ? Angle180 - acute : Angle180 + acute;
    }

    public static uint angleDistance(int angle1, int angle2)
    {
        var difference = Math.Abs(angle1 - angle2);
        return (uint)(difference <= Angle180 ? difference : Angle360 - difference);
    }

    /// <summary>Facing in whole degrees from one point toward another; false when they are the same.</summary>
    public static bool computeRotationY(V2 from, V2 target, out int eulerAnglesY)
    {
        if (from == target)
        {
            eulerAnglesY = 0;
            return false;
        }

        eulerAnglesY = angle(target - from) / AngleScale;
        return true;
    }

    /// <summary>Turns a vector about the origin; quarter turns are exact.</summary>
    public static V2 rotate(V2 from, int angle)
    {
        switch (angle)
        {
            case 0 or Angle360 or (-Angle360): return from;
            case Angle90 or (-Angle270): return new V2(-from.z, from.x);
            case Angle180 or (-Angle180): return new V2(-from.x, -from.z);
            case Angle270 or (-Angle90): return new V2(from.z, -from.x);
        }

        var c = cos(angle);
        var s = sin(angle);
        return new V2((from.x * c - from.z * s) / TrigonometricScale, (from.z * c + from.x * s) / TrigonometricScale);
    }
}
