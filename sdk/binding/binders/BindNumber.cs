using System.Globalization;

namespace Vantor.SDK;

/// <summary>Writes a number: `BindNumber: { owner: ShopWindow, key: Price, pattern: "x{0}" }`.</summary>
public class BindNumber : BindLabel<double, Text>
{
    /// <summary>The text around {0}; empty for the number alone.</summary>
    [Stored] protected string pattern = "";

    /// <summary>As players read it, such as 1.23M; otherwise with all digits.</summary>
    [Stored] protected bool isShortened = true;

    protected override void Render() => target.text = GetValueString();

    protected string GetValueString()
    {
        var value = Value;
        if (string.IsNullOrEmpty(pattern))
            return isShortened ? value.ToStringShortened() : value.ToString(CultureInfo.InvariantCulture);
        return isShortened ? string.Format(pattern, value.ToStringShortened()) : string.Format(pattern, value);
    }
}
