namespace Vantor.SDK;

/// <summary>Puts a component of the player into a variable. A class without members derives from it for each component that graphs need.</summary>
public class PlayerGetComponent<T> : GraphAction where T : PlayerStoredBase
{
    public GraphValue<T> Component = new();

    public override string info => "Get Player's " + typeof(T).Name;

    protected override void OnExecute()
    {
        Component.Value = Player.Current.GetComponent<T>();
        End(true);
    }
}
