namespace Vantor.SDK;

/// <summary>The page of the profile card that lists the saved copies.</summary>
public class UISaves : SceneComponent
{
    [Stored] GUIList list;

    public async void Init(UIProfileCard card)
    {
        card.SetStatus(true, null);
        var saves = await PlayerNetwork.Current.GetSaves();
        // The status belongs to another page once the player has left this one.
        if (this == null || !SceneObject.ActiveSelf)
            return;
        // The rows go after a failure too: they may be those of a player who has signed out.
        list.Clear();
        if (saves == null)
        {
            card.SetErrorStatus();
            return;
        }
        card.SetStatus(false, null);
        for (var i = 0; i < saves.Length; i++)
            list.GetItem<SaveUIItem>(i).Init(saves[i]);
    }
}
