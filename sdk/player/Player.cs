namespace Vantor.SDK;

public partial class Player
{
    /// <summary>A profile has been loaded; true for the first one of the session.</summary>
    public static event Action<Player, bool> OnAfterLoaded;

    /// <summary>Lets everyone hear, whatever fails; the texts of the failures, or null.</summary>
    internal string RaiseAfterLoaded(bool isFirst) => OnAfterLoaded.TryExecute(this, isFirst);
}
