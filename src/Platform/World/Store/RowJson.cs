using System.Buffers;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Pelloria.Platform;

/// <summary>Rows as files keep them: one JSON object, numbers as numbers.</summary>
public static class RowJson
{
    private static readonly JsonWriterOptions Options = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        SkipValidation = true,
    };

    /// <summary>Made once for each thread and used again: rows are written by the thousand.</summary>
    [ThreadStatic]
    private static (ArrayBufferWriter<byte> Buffer, Utf8JsonWriter Writer)? shared;

    public static string Write(Row row)
    {
        var (buffer, writer) = shared ??= Make();
        buffer.ResetWrittenCount();
        writer.Reset();
        writer.WriteStartObject();
        foreach (var (name, value) in row)
        {
            if (value.IsNone)
                continue;
            writer.WritePropertyName(name);
            // A number is read first: raw text that is none would make the whole object unreadable.
            if (value.IsNumber)
                writer.WriteRawValue(Numbers.Write(Numbers.Read(value.Text)), skipInputValidation: true);
            else
                writer.WriteStringValue(value.Text);
        }

        writer.WriteEndObject();
        writer.Flush();
        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }

    public static Row Read(string text)
    {
        var bytes = ArrayPool<byte>.Shared.Rent(Encoding.UTF8.GetMaxByteCount(text.Length));
        try
        {
            var reader = new Utf8JsonReader(bytes.AsSpan(0, Encoding.UTF8.GetBytes(text, bytes)));
            return Read(ref reader);
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(bytes);
        }
    }

    /// <summary>
    /// From the beginning of an object to its end. Throws a <see cref="JsonException"/> on anything but texts and
    /// numbers.
    /// </summary>
    internal static Row Read(ref Utf8JsonReader reader)
    {
        var row = new Row();
        if (reader.TokenType == JsonTokenType.None)
            reader.Read();
        while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
        {
            var name = reader.GetString()!;
            reader.Read();
            row[name] = reader.TokenType switch
            {
                JsonTokenType.String => reader.GetString()!,
                JsonTokenType.Number => Value.Number(Encoding.UTF8.GetString(reader.ValueSpan)),
                _ => throw new JsonException($"\"{name}\" is neither a text nor a number"),
            };
        }

        return row;
    }

    private static (ArrayBufferWriter<byte>, Utf8JsonWriter) Make()
    {
        var buffer = new ArrayBufferWriter<byte>(1024);
        return (buffer, new Utf8JsonWriter(buffer, Options));
    }
}
