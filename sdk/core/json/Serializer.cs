using System.Buffers;

namespace Vantor.SDK;

/// <summary>
/// Writes values as compact ASCII JSON. Saves depend on its exact format: numbers have at most 15 significant digits (floats 7), and a value that is
/// not a string, number, list or map is written with ToString.
/// </summary>
internal sealed class Serializer
{
    static readonly SearchValues<char> Plain = SearchValues.Create(
        " !#$%&'()*+,-./0123456789:;<=>?@ABCDEFGHIJKLMNOPQRSTUVWXYZ[]^_`abcdefghijklmnopqrstuvwxyz{|}~");

    // The buffer is rented from the pool, because a save of several megabytes is written every few seconds.
    char[] buffer = ArrayPool<char>.Shared.Rent(1024);
    int length;
    int depth;

    internal static string Serialize(object value)
    {
        var serializer = new Serializer();
        serializer.WriteValue(value);
        var text = new string(serializer.buffer, 0, serializer.length);
        ArrayPool<char>.Shared.Return(serializer.buffer);
        return text;
    }

    /// <summary>The text of a number or other value as it stands in a document, without quotes.</summary>
    internal static string TextOf(object value) => value switch
    {
        double number => number.ToString("G15", CultureInfo.InvariantCulture),
        float number => number.ToString("G7", CultureInfo.InvariantCulture),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
    };

    void WriteValue(object value)
    {
        switch (value)
        {
            case null:
                Write("null");
                break;
            case string text:
                WriteString(text);
                break;
            case long number:
                WriteNumber(number);
                break;
            case int number:
                WriteNumber(number);
                break;
            case double number:
                // Integers give the same text either way, and this is much faster.
                if (Math.Abs(number) < 1e15 && number == Math.Truncate(number))
                    WriteNumber((long)number);
                else
                    WriteNumber(number, "G15");
                break;
            case Moment moment:
                WriteNumber<long>(moment);
                break;
            case bool flag:
                Write(flag ? "true" : "false");
                break;
            case JsonObject map:
                Open('{');
                foreach (var (key, item) in map)
                    WriteEntry(key, item);
                Close('}');
                break;
            case IList list:
                Open('[');
                foreach (var item in list)
                {
                    WriteValue(item);
                    Write(',');
                }
                Close(']');
                break;
            case IDictionary map:
                Open('{');
                foreach (DictionaryEntry entry in map)
                    WriteEntry(TextOf(entry.Key), entry.Value);
                Close('}');
                break;
            case float number:
                WriteNumber(number, "G7");
                break;
            // An enumeration value matches none of these, and is written by its name.
            case sbyte or byte or short or ushort or uint or ulong or decimal:
                WriteNumber((ISpanFormattable)value);
                break;
            default:
                WriteString(TextOf(value));
                break;
        }
    }

    void WriteEntry(string key, object value)
    {
        WriteString(key);
        Write(':');
        WriteValue(value);
        Write(',');
    }

    void Open(char bracket)
    {
        // The parser would reject deeper nesting, and a container that holds itself would recurse for ever.
        if (++depth > Parser.MaxDepth)
            throw new InvalidOperationException($"The document is nested deeper than {Parser.MaxDepth}. Does a container hold itself?");
        Write(bracket);
    }

    void Close(char bracket)
    {
        depth--;
        if (buffer[length - 1] == ',')
            length--;
        Write(bracket);
    }

    void WriteNumber<T>(T number, string format = null) where T : ISpanFormattable
    {
        Reserve(40);
        number.TryFormat(buffer.AsSpan(length), out var written, format, CultureInfo.InvariantCulture);
        length += written;
    }

    void WriteString(string text)
    {
        var plain = text.AsSpan().IndexOfAnyExcept(Plain);
        if (plain < 0)
            plain = text.Length;
        Reserve(plain + 2);
        buffer[length++] = '"';
        text.CopyTo(0, buffer, length, plain);
        length += plain;
        for (var i = plain; i < text.Length; i++)
            WriteEscaped(text[i]);
        Write('"');
    }

    void WriteEscaped(char next)
    {
        Reserve(6);
        var escape = next switch { '"' or '\\' => next, '\b' => 'b', '\f' => 'f', '\n' => 'n', '\r' => 'r', '\t' => 't', _ => '\0' };
        if (escape == '\0' && next is >= ' ' and <= '~')
        {
            buffer[length++] = next;
            return;
        }
        buffer[length++] = '\\';
        if (escape != '\0')
        {
            buffer[length++] = escape;
            return;
        }
        buffer[length++] = 'u';
        for (var shift = 12; shift >= 0; shift -= 4)
            buffer[length++] = "0123456789abcdef"[next >> shift & 15];
    }

    void Write(string text)
    {
        Reserve(text.Length);
        text.CopyTo(0, buffer, length, text.Length);
        length += text.Length;
    }

    void Write(char character)
    {
        Reserve(1);
        buffer[length++] = character;
    }

    void Reserve(int count)
    {
        if (buffer.Length - length >= count)
            return;
        var larger = ArrayPool<char>.Shared.Rent(Math.Max(buffer.Length * 2, length + count));
        Array.Copy(buffer, larger, length);
        ArrayPool<char>.Shared.Return(buffer);
        buffer = larger;
    }
}
