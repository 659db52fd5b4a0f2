/*
 * Copies the text character by character and adds line breaks, indents and spaces at the
 * structural characters outside strings. The stack holds the open brackets: its depth sets the
 * indent, and its top decides how a comma is laid out. The two string flags keep brackets, commas,
 * colons and spaces within quotes as they are. An instance serves one text, because its state is
 * not reset.
 */
namespace Vantor.SDK;

/// <summary>Indents compact JSON for reading, with one entry per line and the elements of an array on one line.</summary>
public class JsonFormatter
{
    enum JsonContextType { Object, Array }

    const string indent = "  ";
    const string space = " ";
    const string newLine = "\n";

    readonly Stack<JsonContextType> context = new();
    readonly StringBuilder output;
    bool inDoubleString;
    bool inSingleString;
    char prevChar;

    JsonFormatter(int capacity) => output = new StringBuilder(capacity);

    /// <summary>Null when the brackets of the text do not match.</summary>
    public static string prettyPrint(string input)
    {
        // A surplus closing bracket or a comma outside all brackets fails on the empty stack, and
        // a null input fails on its length; these end as null.
        try
        {
            return new JsonFormatter(input.Length * 2).print(input);
        }
        catch (Exception)
        {
            return null;
        }
    }

    string print(string input)
    {
        foreach (var next in input)
        {
            var inString = inDoubleString || inSingleString;
            switch (next)
            {
                case '{' or '[':
                    output.Append(next);
                    if (!inString)
                    {
                        // Pushed before the line break, so the content is one level deeper: in
                        // {"a":[1,2]} the numbers stand after four spaces.
                        context.Push(next == '{' ? JsonContextType.Object : JsonContextType.Array);
                        NewLine();
                    }
                    break;
                case '}' or ']':
                    if (!inString)
                    {
                        // Popped before the line break, so the bracket lines up with the line that
                        // opened it.
                        context.Pop();
                        NewLine();
                    }
                    output.Append(next);
                    break;
                case ',':
                    output.Append(next);
                    if (!inString)
                    {
                        if (context.Peek() == JsonContextType.Array)
                            output.Append(space);
                        else
                            NewLine();
                    }
                    break;
                case ':':
                    output.Append(next);
                    if (!inString)
                        output.Append(space);
                    break;
                case '"':
                    if (!inSingleString && prevChar != '\\')
                        inDoubleString = !inDoubleString;
                    output.Append(next);
                    break;
                case '\'':
                    if (!inDoubleString && prevChar != '\\')
                        inSingleString = !inSingleString;
                    output.Append(next);
                    break;
                // Spaces outside strings are dropped because the layout adds its own. Other white
                // space reaches the default case and is copied.
                case ' ':
                    if (inString)
                        output.Append(next);
                    break;
                default:
                    output.Append(next);
                    break;
            }
            prevChar = next;
        }
        return output.ToString();
    }

    void NewLine()
    {
        output.Append(newLine);
        for (var i = 0; i < context.Count; i++)
            output.Append(indent);
    }
}
