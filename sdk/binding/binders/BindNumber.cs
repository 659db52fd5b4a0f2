/*
 * Turns the bound number into text for the target, either shortened or in full, and sets it inside
 * the pattern if there is one.
 */
namespace Vantor.SDK;

/// <summary>Writes a number: `BindNumber: { owner: ShopWindow, key: Price, pattern: "x{0}" }`.</summary>
public class BindNumber : BindLabel<double, Text>
{
    [Stored, Description("the text around {0}; empty for the number alone")]
    protected string pattern = "";

    [Stored, Description("as players read it, such as 1.23M; otherwise with all digits")]
    protected bool isShortened = true;

    protected override void Render() => target.text = GetValueString();

    protected string GetValueString()
    {
        var value = Value;
        if (string.IsNullOrEmpty(pattern))
            return isShortened ? value.ToStringShortened() : value.ToString(CultureInfo.InvariantCulture);
        // A pattern such as {0:0.0} can format the full number, but a shortened one arrives as
        // text, which ignores such a format.
        return isShortened ? string.Format(pattern, value.ToStringShortened()) : string.Format(pattern, value);
    }
}
