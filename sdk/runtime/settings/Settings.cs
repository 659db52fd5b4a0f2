namespace Vantor.SDK;

/// <summary>Base of all settings assets: see <see cref="Settings{T}"/>.</summary>
public abstract class Settings : DataAsset;
