namespace Vantor.SDK;

/// <summary>Marks an integer field that holds a category hash from <see cref="Database.GetCategoryHash"/>. Designers write the category's name.</summary>
public sealed class CategoryAttribute : TextFormAttribute
{
    public override object Read(string text) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var hash) ? hash : Database.GetCategoryHash(text);
}
