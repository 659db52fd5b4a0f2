namespace Vantor.SDK;

/// <summary>Chooses a store for <see cref="PlayerPrefs"/>.</summary>
public class PlayerPrefsTag : CustomIndex<Type>
{
    public static readonly Type Default = typeof(DefaultPlayerPrefs);
}
