namespace Vantor.SDK;

/// <summary>Shows the player's name on the server.</summary>
public class UIAvatarName : ProfileView
{
    [Stored, Description("the text of its own object if left out")] Text text;

    protected override void Refresh()
    {
        if (text == null)
            text = SceneObject.Get<Text>();
        text.RichText = false;
        text.text = Profile.NameOf(PlayerNetwork.CurrentProfile);
    }
}
