namespace Vantor.SDK;

public static class ExIcons
{
    /// <inheritdoc cref="IconManager.Get"/>
    public static Sprite GetSprite(this Icons _icon) => IconManager.Get(_icon);
}
