using System.Globalization;

namespace Vantor.SDK;

/// <summary>The whole number in this field is a category, as <see cref="Database.GetCategoryHash"/> makes it. Designers write its name.</summary>
public sealed class CategoryAttribute : TextFormAttribute
{
    public override object Read(string text) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var hash) ? hash : Database.GetCategoryHash(text);
}
