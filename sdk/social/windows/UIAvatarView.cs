namespace Vantor.SDK;

/// <summary>Shows the player's portrait on the server.</summary>
public class UIAvatarView : ProfileView
{
    [Stored, Description("the picture of its own object if left out")] TextureImage image;

    /// <summary>Shows a portrait when the pictures have arrived. Its name is asked for only then, because it may change meanwhile.</summary>
    internal static async void Show(TextureImage image, Func<string> getName)
    {
        await AvatarsController.SaveAvatars();
        var picture = AvatarsController.FindAvatar(getName());
        if (image != null)
            image.Texture = picture;
    }

    protected override void Refresh()
    {
        if (image == null)
            image = SceneObject.Get<TextureImage>();
        Show(image, static () => PlayerNetwork.CurrentProfile?.Avatar);
    }
}
