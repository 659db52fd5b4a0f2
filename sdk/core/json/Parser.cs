/*
 * Turns a text into nested containers and plain values by recursive descent. NextToken looks at
 * the next character and names what follows, ParseValue picks the reader for it, and the container
 * readers call both in a loop until their closing bracket. All of them share the position
 * _readCount, so each must leave it exactly where the next one expects it. The position, key cache
 * and string builder belong to one text, so Parse creates a new instance for each call.
 */
using System.Buffers;

namespace Vantor.SDK;

/// <summary>
/// Parses JSON in one pass. It tolerates missing and extra commas, and reads integers as long and other numbers as double. A broken object or array
/// becomes null in its parent, and parsing continues.
/// </summary>
internal sealed class Parser
{
    enum TOKEN { NONE, CURLY_OPEN, CURLY_CLOSE, SQUARED_OPEN, SQUARED_CLOSE, COLON, COMMA, STRING, NUMBER, TRUE, FALSE, NULL }

    /// <summary>The depth is limited, so that a text from a server or a damaged file cannot overflow the stack.</summary>
    internal const int MaxDepth = 512;

    const NumberStyles Whole = NumberStyles.AllowLeadingSign;
    const NumberStyles Real = Whole | NumberStyles.AllowDecimalPoint | NumberStyles.AllowExponent;

    /// <summary>
    /// NextToken handles each of these characters before it calls NextWord, so a word has at least
    /// one character and the position always advances.
    /// </summary>
    static readonly SearchValues<char> WordBreak = SearchValues.Create(" \t\n\r{}[],:\"");
    static readonly SearchValues<char> StringBreak = SearchValues.Create("\"\\");
    /// <summary>
    /// Boxed once, so that a boolean in the text needs no allocation.
    /// </summary>
    static readonly object True = true;
    static readonly object False = false;

    readonly string text;
    // The objects of a document repeat their keys, so each key string is created only once.
    readonly string[] keys = new string[64];
    StringBuilder unescaped;
    int _readCount;
    int depth;

    Parser(string text) => this.text = text;

    /// <summary>The first value of the text; what follows it is ignored.</summary>
    internal static object Parse(string text)
    {
        if (text == null)
            return null;
        var parser = new Parser(text);
        return parser.ParseValue(parser.NextToken());
    }

    /// <summary>
    /// A closing bracket, comma, colon or unknown word in place of a value gives null. In
    /// {"a":,"b":1} the comma is taken as the value of a, which becomes null, and b is still read.
    /// </summary>
    object ParseValue(TOKEN token) => token switch
    {
        TOKEN.STRING => ParseString(isKey: false),
        TOKEN.NUMBER => ParseNumber(),
        TOKEN.CURLY_OPEN or TOKEN.SQUARED_OPEN => ParseContainer(token),
        TOKEN.TRUE => True,
        TOKEN.FALSE => False,
        _ => null,
    };

    object ParseContainer(TOKEN token)
    {
        if (depth == MaxDepth)
        {
            // The whole document is discarded, because every open container is left without its end.
            _readCount = text.Length;
            return null;
        }
        // Counts the open containers only, so siblings do not add up; the decrement below must
        // match it.
        depth++;
        object container = token == TOKEN.CURLY_OPEN ? ParseObject() : ParseArray();
        depth--;
        return container;
    }

    JsonObject ParseObject()
    {
        // Steps over the opening bracket, which NextToken leaves in place.
        _readCount++;
        var result = new JsonObject();
        while (true)
        {
            switch (NextToken())
            {
                case TOKEN.COMMA:
                    continue;
                case TOKEN.NONE:
                    return null;
                case TOKEN.CURLY_CLOSE:
                    return result;
            }
            var key = ParseString(isKey: true);
            // Returns without skipping the rest, so the parent reads on from here: [{"a" 1},2]
            // gives null, 1, null, 2, where the second null comes from the stray bracket.
            if (NextToken() != TOKEN.COLON)
                return null;
            _readCount++;
            // Set overwrites, so the last of several equal keys wins.
            result.Set(key, ParseValue(NextToken()));
        }
    }

    JsonArray ParseArray()
    {
        _readCount++;
        var result = new JsonArray();
        while (true)
        {
            var token = NextToken();
            switch (token)
            {
                case TOKEN.COMMA:
                    continue;
                // Stands for the end of the text or for an unknown word, which NextWord has
                // already consumed.
                case TOKEN.NONE:
                case TOKEN.COLON: // nothing here would ever consume it
                    return null;
                case TOKEN.SQUARED_CLOSE:
                    return result;
            }
            result.Add(ParseValue(token));
        }
    }

    // Closing brackets, commas and bare words are consumed here, everything else by its reader.
    TOKEN NextToken()
    {
        while (_readCount < text.Length)
        {
            switch (text[_readCount])
            {
                case ' ' or '\t' or '\n' or '\r':
                    _readCount++;
                    continue;
                case '{':
                    return TOKEN.CURLY_OPEN;
                case '}':
                    _readCount++;
                    return TOKEN.CURLY_CLOSE;
                case '[':
                    return TOKEN.SQUARED_OPEN;
                case ']':
                    _readCount++;
                    return TOKEN.SQUARED_CLOSE;
                case ',':
                    _readCount++;
                    return TOKEN.COMMA;
                case '"':
                    return TOKEN.STRING;
                case ':':
                    return TOKEN.COLON;
                case '-' or (>= '0' and <= '9'):
                    return TOKEN.NUMBER;
            }
            var start = _readCount;
            switch (NextWord())
            {
                case "false":
                    return TOKEN.FALSE;
                case "true":
                    return TOKEN.TRUE;
                case "null":
                    return TOKEN.NULL;
                // The position goes back to the start of the word, because ParseNumber reads it
                // again.
                case "NaN" or "Infinity":
                    _readCount = start;
                    return TOKEN.NUMBER;
                default:
                    return TOKEN.NONE;
            }
        }
        return TOKEN.NONE;
    }

    /// <summary>
    /// Stops before the break character and leaves it for NextToken; without one, the word runs to
    /// the end of the text.
    /// </summary>
    ReadOnlySpan<char> NextWord()
    {
        var rest = text.AsSpan(_readCount);
        var length = rest.IndexOfAny(WordBreak);
        if (length < 0)
            length = rest.Length;
        _readCount += length;
        return rest[..length];
    }

    object ParseNumber()
    {
        var word = NextWord();
        // NaN and Infinity contain none of these characters either; they fail both integer parsers
        // and reach double.Parse.
        if (word.IndexOfAny('.', 'e', 'E') < 0)
        {
            if (long.TryParse(word, Whole, CultureInfo.InvariantCulture, out var whole))
                return whole;
            // Covers integers just above the range of long, such as 9223372036854775808. Still
            // larger ones become doubles.
            if (ulong.TryParse(word, Whole, CultureInfo.InvariantCulture, out var large))
                return large;
        }
        var number = double.Parse(word, Real, CultureInfo.InvariantCulture);
        // The largest doubles are written rounded up, just out of range.
        return double.IsInfinity(number) && char.IsAsciiDigit(word[^1]) ? double.CopySign(double.MaxValue, number) : number;
    }

    // The first character counts as the opening quote, whatever it is.
    string ParseString(bool isKey)
    {
        ReadChar();
        if (_readCount >= text.Length)
            return "";
        var rest = text.AsSpan(_readCount);
        var length = rest.IndexOfAny(StringBreak);
        // The position still stands just after the opening quote, so the slower reader starts the
        // string afresh.
        if (length >= 0 && rest[length] == '\\')
            return ParseEscapedString();
        // Also steps over the closing quote: for "ab" the length is 2 and the position moves by 3.
        // An unclosed string takes the rest of the text.
        _readCount += length < 0 ? rest.Length : length + 1;
        if (length >= 0)
            rest = rest[..length];
        return isKey ? Key(rest) : rest.ToString();
    }

    string Key(ReadOnlySpan<char> name)
    {
        // The slot below needs a first and last character, so an empty name must not get there.
        if (name.Length is 0 or > 32)
            return name.ToString();
        // The slot comes from the length and the outer characters: "id" gives 62 + 735 + 100 =
        // 897, and 897 & 63 = 1. Names that share a slot replace each other, which costs a new
        // string but never returns a wrong key.
        ref var known = ref keys[(name.Length * 31 + name[0] * 7 + name[^1]) & 63];
        if (known == null || !name.SequenceEqual(known))
            known = name.ToString();
        return known;
    }

    string ParseEscapedString()
    {
        unescaped ??= new StringBuilder();
        unescaped.Clear();
        while (_readCount < text.Length)
        {
            var next = text[_readCount++];
            if (next == '"')
                break;
            if (next != '\\')
            {
                unescaped.Append(next);
                continue;
            }
            if (_readCount >= text.Length)
                break;
            next = text[_readCount++];
            // An unknown escape matches no case, so both the backslash and its character are
            // dropped.
            switch (next)
            {
                case '"' or '\\' or '/':
                    unescaped.Append(next);
                    break;
                case 'b':
                    unescaped.Append('\b');
                    break;
                case 'f':
                    unescaped.Append('\f');
                    break;
                case 'n':
                    unescaped.Append('\n');
                    break;
                case 'r':
                    unescaped.Append('\r');
                    break;
                case 't':
                    unescaped.Append('\t');
                    break;
                case 'u':
                    unescaped.Append((char)(HexDigit() << 12 | HexDigit() << 8 | HexDigit() << 4 | HexDigit()));
                    break;
            }
        }
        return unescaped.ToString();
    }

    int HexDigit()
    {
        var digit = ReadChar();
        // ReadChar returns a space at the end of the text, so a cut-off escape is rejected here
        // too.
        if (!char.IsAsciiHexDigit(digit))
            throw new FormatException($"'{digit}' at position {_readCount} is no digit of a \\u escape.");
        // Setting the bit of the space makes a letter lower case: F becomes f, and 5 + 10 = 15.
        return digit <= '9' ? digit - '0' : (digit | ' ') - 'a' + 10;
    }

    char ReadChar()
    {
        if (_readCount < text.Length)
            return text[_readCount++];
        EngineLog.Error($"[JSON] ⚠️ Неожиданный EOF в 'ReadChar' position:{_readCount++}");
        return ' ';
    }
}
