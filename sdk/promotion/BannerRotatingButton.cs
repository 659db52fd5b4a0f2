namespace Vantor.SDK;

/// <summary>An icon of a promoted game for a <see cref="ButtonsBox"/>. The ad table says how often it is shown in a day.</summary>
public class BannerRotatingButton : BannerButton, IRotatingButton
{
    [Description("its row in the ad table")]
    public string actionId = "main_menu_tarnel";

    /// <summary>It is never raised: a tap opens the store page and leaves the box as it is.</summary>
    public event Action OnTap { add { } remove { } }

    /// <summary>Raised with the button's object, or with null when there is nothing to show.</summary>
    public event Action<SceneObject> OnRefreshed;

    public AdTag myTag => AdsVantor.GetTag(actionId);
    public bool canShow => myTag is { Left: > 0 };

    // The picture of an earlier turn may still be there.
    bool isShown => HasTexture && myGame != null && myPromo != null;

    public bool IsReady() => BannerRouter.Initialized && canShow;

    public void RefreshRotating() => WaitForLoad();

    async void WaitForLoad()
    {
        if (!canShow)
        {
            Refuse();
            return;
        }
        for (var attempt = 0; attempt < Tries; attempt++)
        {
            BannerRouter.GetRandomIcon(out myGame, out myPromo);
            await ExTask.Wait(100);
            if (this != null && myGame != null && myPromo != null)
                await Init(myGame, myPromo);
            if (this == null)
                return;
            if (isShown)
                break;
        }
        if (isShown)
        {
            BannerRouter.LogIt($"Set texture {img.Texture.ObjectName} to {img.Texture.Width}x{img.Texture.Height}");
            OnRefreshed.Execute(SceneObject);
            myTag?.DecLost();
        }
        else
            Refuse();
        OnRefreshed = null;
    }

    void Refuse()
    {
        SceneObject.SetActive(false);
        OnRefreshed.Execute(null);
    }
}
