using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Ostrel;

/// <summary>
/// Reads JSON text into plain classes: each key fills the public field or writable property of exactly that name, inherited
/// ones included. Keys that name nothing are passed over, and what the text leaves out keeps the constructor's value.
/// </summary>
public static class JsonMapper
{
    private static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        Converters = { new JsonStringEnumConverter(), new Switches(), new Bytes(), new Holders() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { UseAnyConstructor, DemandFields } },
    };

    public static T ToObject<T>(string json) => (T)ToObject(typeof(T), json)!;

    /// <summary>A value that does not fit its place throws a <see cref="FormatException"/> that names the place.</summary>
    public static object? ToObject(Type type, string json)
    {
        try
        {
            return JsonSerializer.Deserialize(json, type, options);
        }
        catch (JsonException failure)
        {
            throw new FormatException(failure.Message, failure);
        }
    }

    private static void UseAnyConstructor(JsonTypeInfo type)
    {
        if (type.Kind == JsonTypeInfoKind.Object && type.CreateObject == null && !type.Type.IsAbstract)
        {
            type.CreateObject = () => Activator.CreateInstance(type.Type, nonPublic: true)!;
        }
    }

    private static void DemandFields(JsonTypeInfo type)
    {
        if (type.CreateObject == null || !type.Type.IsDefined(typeof(FromDataAttribute), inherit: true))
        {
            return;
        }

        var empty = type.CreateObject();
        var annotations = new NullabilityInfoContext();
        foreach (var member in type.Properties)
        {
            if (member.AttributeProvider is FieldInfo { FieldType.IsValueType: false } field && annotations.Create(field).WriteState == NullabilityState.NotNull)
            {
                member.IsSetNullable = false;
                member.IsRequired = field.GetValue(empty) == null;
            }
        }
    }

    /// <summary>Older tables write 0 and 1.</summary>
    private sealed class Switches : JsonConverter<bool>
    {
        public override bool Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.Number ? reader.GetInt32() != 0 : reader.GetBoolean();

        public override void Write(Utf8JsonWriter writer, bool value, JsonSerializerOptions options) => throw new NotSupportedException();
    }

    /// <summary>Lists of small numbers like any others.</summary>
    private sealed class Bytes : JsonConverter<byte[]>
    {
        public override byte[] Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => [.. JsonSerializer.Deserialize<List<byte>>(ref reader, options)!];

        public override void Write(Utf8JsonWriter writer, byte[] value, JsonSerializerOptions options) => throw new NotSupportedException();
    }

    /// <summary>A value holder takes a plain number through its own conversion.</summary>
    private sealed class Holders : JsonConverterFactory
    {
        public override bool CanConvert(Type type) => Conversion(type) != null;

        public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options)
        {
            var conversion = Conversion(type)!;
            return (JsonConverter)Activator.CreateInstance(typeof(Holder<,>).MakeGenericType(type, conversion.GetParameters()[0].ParameterType), conversion)!;
        }

        private static MethodInfo? Conversion(Type type) => type.IsPrimitive ? null : Array.Find(
            type.GetMethods(BindingFlags.Public | BindingFlags.Static),
            method => method.Name == "op_Implicit" && method.ReturnType == type && method.GetParameters()[0].ParameterType.IsPrimitive);
    }

    private sealed class Holder<T, TNumber>(MethodInfo conversion) : JsonConverter<T>
    {
        private readonly Func<TNumber, T> convert = conversion.CreateDelegate<Func<TNumber, T>>();

        // Only a failure that comes straight from a converter gets its place in the text.
        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            convert(((JsonConverter<TNumber>)options.GetConverter(typeof(TNumber))).Read(ref reader, typeof(TNumber), options)!);

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => throw new NotSupportedException();
    }
}
