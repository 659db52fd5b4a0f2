/*
 * Checks writing and reading JSON, both for values the program wrote itself and for damaged or
 * sloppy text from elsewhere. RandomValue makes nested documents and AssertSame compares them with
 * what was read back, allowing for the digits that writing drops. Tables fix the exact text of
 * numbers and the mistakes that are forgiven. The random tests use fixed seeds, so that a failing
 * document can be made again.
 */
namespace Cloverfold.Tests;

public class JsonTests
{
    [Fact]
    public void Anything_written_reads_back()
    {
        var random = new Random(7);
        for (var i = 0; i < 3000; i++)
        {
            var document = new JsonObject { ["v"] = RandomValue(random, 0) };
            var text = document.ToJson();
            var read = JsonObject.FromJson(text);
            AssertSame(document, read, text);
            // Writing the result again must give the same text, so repeated saving does not let
            // values drift, even though the first writing may round them.
            Assert.Equal(text, read.ToJson());
        }
    }

    /// <summary>
    /// Doubles are written with 15 significant digits and floats with 7, so 16777216 as a float
    /// comes back as 16777220. A whole double such as 5.0 loses its point and is read as a long.
    /// Decimals keep their trailing zero, and enum members are written by name. Where Read is null,
    /// just the text is compared.
    /// </summary>
    [Fact]
    public void Numbers_keep_their_saved_form_and_read_back()
    {
        (object Value, string Text, object Read)[] cases =
        [
            (5.0, "5", 5L), (0.1f, "0.1", 0.1), (1 / 3.0, "0.333333333333333", 0.333333333333333), (1e15, "1E+15", 1e15),
            (1.5e-5, "1.5E-05", 1.5e-5), (123456789012345678.0, "1.23456789012346E+17", 1.23456789012346E+17),
            (16777216f, "1.677722E+07", 16777220.0), (10000000f, "1E+07", 1e7), (-2.5, "-2.5", -2.5), (1.50m, "1.50", 1.5),
            (double.MaxValue, "1.79769313486232E+308", double.MaxValue), (double.NaN, "NaN", double.NaN),
            (double.PositiveInfinity, "Infinity", double.PositiveInfinity),
            (double.NegativeInfinity, "-Infinity", double.NegativeInfinity),
            (long.MinValue, "-9223372036854775808", long.MinValue), (ulong.MaxValue, "18446744073709551615", ulong.MaxValue),
            (decimal.MaxValue, "79228162514264337593543950335", (double)decimal.MaxValue),
            ((byte)7, "7", 7L), ('é', "\"\\u00e9\"", "é"), (DayOfWeek.Friday, "\"Friday\"", "Friday"),
            (new Dictionary<int, float> { [3] = 0.5f }, "{\"3\":0.5}", null), (new[] { 1, 2 }, "[1,2]", null),
        ];
        foreach (var (value, text, read) in cases)
        {
            var array = new JsonArray { value };
            Assert.Equal($"[{text}]", array.ToJson());
            if (read != null)
                Assert.Equal(read, JsonArray.FromJson(array.ToJson())[0]);
        }
    }

    /// <summary>
    /// A null result means that the whole text is refused. Missing or surplus commas and text after
    /// the closing brace are forgiven, and of two equal keys the last wins. A number with a plus
    /// sign becomes null, leading zeros are dropped, and an unknown escape such as \q vanishes.
    /// Unquoted keys, a missing colon, unclosed brackets, a leading byte order mark and an array in
    /// place of an object are refused.
    /// </summary>
    [Theory]
    [InlineData("""{"a":1 "b":2}""", """{"a":1,"b":2}""")]
    [InlineData("""{,"a":1,,"a":2,} trailing""", """{"a":2}""")]
    [InlineData(""" { "a" : [ 1 , } , +5 ] , "b":tru} """, null)]
    [InlineData("""{"a":+5,"b":007,"c":1e5,"d":-0.5}""", """{"a":null,"b":7,"c":100000,"d":-0.5}""")]
    [InlineData("""{"a":[1,2],"b":[1:2],"c":3}""", null)]
    [InlineData("""{"a":"\u00E9\q\/\n\"x"}""", "{\"a\":\"\\u00e9/\\n\\\"x\"}")]
    [InlineData("""{"a":[1,2}""", null)]
    [InlineData("""{a:1}""", null)]
    [InlineData("""{"a" 1}""", null)]
    [InlineData("""{"a":"cut off""", null)]
    [InlineData("[1]", null)]
    [InlineData("\ufeff{}", null)]
    [InlineData("", null)]
    [InlineData(null, null)]
    public void Reads_what_servers_and_old_saves_hold(string text, string expected) =>
        Assert.Equal(expected, JsonObject.FromJson(text)?.ToJson());

    [Fact]
    public void Broken_text_ends_in_an_answer_or_a_format_error()
    {
        var random = new Random(11);
        // Characters that mean something to a parser do more damage than random letters would.
        const string pieces = "{}[],:\"\\u1e-.tfnN ";
        for (var i = 0; i < 30000; i++)
        {
            var text = new StringBuilder(new JsonObject { ["v"] = RandomValue(random, 0) }.ToJson());
            // Each text gets one to five injuries. About a third of them cut out a stretch, and
            // the others insert one of the pieces.
            for (var damage = random.Next(1, 6); damage > 0 && text.Length > 0; damage--)
            {
                var at = random.Next(text.Length);
                if (random.Next(3) == 0)
                    text.Remove(at, random.Next(text.Length - at));
                else
                    text.Insert(at, pieces[random.Next(pieces.Length)]);
            }
            // A result, null or a FormatException will do. Other exceptions, such as an index out
            // of range, go through and fail the test.
            try
            {
                JsonObject.FromJson(text.ToString());
                JsonArray.FromJson(text.ToString());
            }
            catch (FormatException) { }
        }
    }

    [Fact]
    public void Nesting_is_bounded()
    {
        // With 200,000 levels a reader that recursed without a limit would overflow the stack,
        // which cannot be caught and would end the whole test run. Arrays, objects and a mix of
        // both are tried, since each kind could miss the limit by itself.
        foreach (var piece in new[] { "[", "{\"a\":", "[{\"a\":" })
            Assert.Null(JsonArray.FromJson("[1," + string.Concat(new List<string>(new string[200_000]).ConvertAll(_ => piece))));

        var deep = new JsonArray();
        // The loop starts at 1 because the first array is already one level. The result has
        // exactly MaxDepth levels, the deepest text that must still be read.
        for (var i = 1; i < Parser.MaxDepth; i++)
            deep = [deep];
        Assert.Equal(deep.ToJson(), JsonArray.FromJson(deep.ToJson()).ToJson());

        var endless = new JsonObject();
        endless["self"] = endless;
        // An object that contains itself has no finite text, so the writer must give up with an
        // exception instead of recursing until the stack is full.
        Assert.Throws<InvalidOperationException>(endless.ToJson);
    }

    [Fact]
    public void A_document_is_printed_with_indentation()
    {
        var text = JsonObject.FromJson("""{"a":[1,2],"b":{"c":"no unit"}}""").ToString();
        // Members of an object get a line each, while simple elements of an array share one.
        // Spaces inside a text stay as they are.
        Assert.Equal("{\n  \"a\": [\n    1, 2\n  ],\n  \"b\": {\n    \"c\": \"no unit\"\n  }\n}", text);
        // A closing brace without an opening one gives null.
        Assert.Null(JsonFormatter.prettyPrint("}"));
    }

    [Fact]
    public void Typed_reads_convert_or_fall_back()
    {
        var read = JsonObject.FromJson("""{"n":3,"d":2.5,"t":"abc","z":null,"l":[1,"x",2.0],"e":"Friday"}""");
        Assert.Equal((3, 3.0, "3", true), (read.Get<int>("n"), read.Get<double>("n"), read.Get<string>("n"), read.Get<bool>("n")));
        // 2.5 is rounded to the even 2. An enum is read from its name or its number, and 3 is
        // Wednesday.
        Assert.Equal((2, DayOfWeek.Friday, DayOfWeek.Wednesday), (read.Get<int>("d"), read.Get<DayOfWeek>("e"), read.Get<DayOfWeek>("n")));
        // The fallback stands in alike for a value that does not convert, for null and for a
        // missing key.
        Assert.Equal((9, 9, 9), (read.Get("t", 9), read.Get("z", 9), read.Get("missing", 9)));
        var kept = 4;
        // When the conversion fails, the variable passed by reference keeps its value.
        Assert.False(read.Get("t", ref kept));
        Assert.Equal(4, kept);
        // GetForced hands out the stored array itself, and an empty one where the key is missing,
        // so callers need no null check.
        Assert.Same(read["l"], read.GetForced<JsonArray>("l"));
        Assert.Empty(read.GetForced<JsonArray>("missing"));
        // The text x cannot become an int and turns into 0 instead of being left out, so the other
        // elements keep their places.
        Assert.Equal([1, 0, 2], _ISerializeableHelpers.FromJsonArray<int>(read.Get<JsonArray>("l")));
    }

    /// <summary>
    /// Returns a random value that JSON can hold. Arrays and objects come up just below depth 4,
    /// because the two last cases are out of reach from there on, and so the recursion ends.
    /// </summary>
    static object RandomValue(Random random, int depth)
    {
        switch (random.Next(depth < 4 ? 9 : 7))
        {
            case 0:
                return null;
            case 1:
                return random.Next(2) == 0;
            case 2:
                // Shifting by 0 to 63 bits spreads the numbers over all lengths. Without it nearly
                // all of them would have 18 or 19 digits. The shift keeps the sign.
                return random.NextInt64(long.MinValue, long.MaxValue) >> random.Next(64);
            case 3:
                // Random bits cover all magnitudes, and also NaN and the infinities.
                return BitConverter.Int64BitsToDouble(random.NextInt64(long.MinValue, long.MaxValue));
            case 4:
                return Math.Round(random.NextDouble() * 1000, random.Next(6));
            case 5 or 6:
                var text = new char[random.Next(12)];
                // A third of the characters come from the whole 16-bit range, including halves of
                // surrogate pairs, and the rest are ASCII with its control characters. Both need
                // care when they are escaped.
                for (var i = 0; i < text.Length; i++)
                    text[i] = (char)(random.Next(3) == 0 ? random.Next(0x10000) : random.Next(128));
                return new string(text);
            case 7:
                var array = new JsonArray();
                for (var i = random.Next(5); i > 0; i--)
                    array.Add(RandomValue(random, depth + 1));
                return array;
            default:
                var map = new JsonObject();
                // A key drawn twice overwrites the earlier value, so the map may end up with fewer
                // entries than rounds.
                for (var i = random.Next(5); i > 0; i--)
                    map["k" + random.Next(100) + (char)random.Next(0x10000)] = RandomValue(random, depth + 1);
                return map;
        }
    }

    /// <summary>
    /// Compares a written value with the one read back, going down into objects and arrays. The
    /// text is passed along just for the failure message.
    /// </summary>
    static void AssertSame(object written, object read, string text)
    {
        switch (written)
        {
            case JsonObject map:
                var readMap = Assert.IsType<JsonObject>(read);
                // The keys are compared as sequences, so their order has to survive too.
                Assert.Equal(map.Keys, readMap.Keys);
                foreach (var (key, value) in map)
                    AssertSame(value, readMap[key], text);
                break;
            case JsonArray array:
                var readArray = Assert.IsType<JsonArray>(read);
                Assert.Equal(array.Count, readArray.Count);
                for (var i = 0; i < array.Count; i++)
                    AssertSame(array[i], readArray[i], text);
                break;
            // Fifteen digits do not hold a double exactly, so a relative error of 1e-14 is
            // allowed. Epsilon keeps the limit above zero for numbers so small that the product
            // vanishes. Whole numbers come back as long, hence the conversion.
            case double number when double.IsFinite(number):
                var back = Convert.ToDouble(read);
                Assert.True(Math.Abs(number - back) <= Math.Abs(number) * 1e-14 + double.Epsilon, $"{number} became {back} in {text}");
                break;
            // NaN and the infinities also end up here and must come back as themselves.
            default:
                Assert.Equal(written, read);
                break;
        }
    }
}
