using SDL;
using static SDL.SDL3;

namespace Ostrel.Engine;

/// <summary>Feels how the machine is held. Phones and tablets have one.</summary>
internal static unsafe class MotionSensor
{
    private const float Gravity = 9.80665f;

    private static SDL_Sensor* sensor;

    internal static void Open()
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_SENSOR))
        {
            return;
        }

        using var found = SDL_GetSensors();
        for (var i = 0; i < (found?.Count ?? 0) && sensor == null; i++)
        {
            if (SDL_GetSensorTypeForID(found![i]) == SDL_SensorType.SDL_SENSOR_ACCEL)
            {
                sensor = SDL_OpenSensor(found[i]);
            }
        }
    }

    internal static void Close()
    {
        if (sensor != null)
        {
            SDL_CloseSensor(sensor);
            sensor = null;
        }

        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_SENSOR);
    }

    /// <summary>The sensor tells what holds the machine up; the game wants to know where it would fall.</summary>
    internal static void Report(in SDL_SensorEvent felt) => Input.ReportAcceleration(-new Vector3(felt.data[0], felt.data[1], felt.data[2]) / Gravity);
}
