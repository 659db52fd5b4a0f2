namespace Vantor.SDK;

/// <summary>Settings shared by all piles, kept in <see cref="PilePreferences"/>.</summary>
public abstract class PileGlobalSettings;

public abstract class PileGlobalSettings<T> : PileGlobalSettings where T : PileGlobalSettings<T>, new()
{
    public static T Instance => PilePreferences.Instance.Get<T>();
}
