namespace Vantor.SDK;

/// <summary>The page of the profile card on which the player chooses a portrait.</summary>
public class UIAvatarShop : SceneComponent, IAvatarShop
{
    [Stored] Button confirmButton, cancelButton;
    [Stored] GUIList list;

    string selectedAvatar;
    UIProfileCard card;

    public async void Init(UIProfileCard card)
    {
        this.card = card;
        card.SetStatus(true, null);
        list.Clear();
        var own = PlayerNetwork.CurrentProfile?.Avatar;
        selectedAvatar = string.IsNullOrWhiteSpace(own) ? AvatarsController.DEFAULT_AVATAR : own;
        var pictures = await AvatarsController.GetAvatars();
        // The status belongs to another page once the player has left this one.
        if (this == null || !SceneObject.ActiveSelf)
            return;
        for (var i = 0; i < pictures.Count; i++)
            list.GetItem<AvatarPrefab>(i).Init(this, pictures[i], pictures[i].ObjectName, pictures[i].ObjectName == selectedAvatar);
        if (pictures.Count > 0)
            card.SetStatus(false, null);
        else
            card.SetErrorStatus();
    }

    public void SelectAvatar(string name)
    {
        foreach (AvatarPrefab cell in list)
            cell.Unselect();
        selectedAvatar = name;
    }

    protected override void WhenCreated()
    {
        confirmButton.Clicks.Add(Confirm);
        cancelButton.Clicks.Add(() => card.ShowSaves());
        AvatarPrefab.OnSelectAvatar += Preview;
    }

    protected override void WhenDisabled()
    {
        if (card != null && !App.IsQuitting)
            card.UpdateAvatar();
    }

    protected override void WhenDestroyed() => AvatarPrefab.OnSelectAvatar -= Preview;

    void Confirm()
    {
        PlayerNetwork.Current.SetAvatar(selectedAvatar);
        card.ShowSaves();
    }

    void Preview(Texture picture)
    {
        if (card != null)
            card.SetAvatarTexture(picture);
    }
}
