namespace Vantor.SDK;

/// <summary>Raises the lower edge of a rectangle that fills its parent while a banner is shown, so that the banner covers nothing.</summary>
public class UIBannerSpace : SceneComponent
{
    RectTransform _transform;

    /// <summary>The banner's height is in the units of the interface.</summary>
    public void MakeSpace(float height)
    {
        _transform.SizeDelta = new Vector2(0, -height);
        _transform.LocalPosition = new Vector3(0, height / 2, 0);
    }

    public void MakeNormal() => MakeSpace(0);

    protected override void WhenStarted()
    {
        _transform = Transform as RectTransform;
        if (_transform == null)
            return;
        BannersVantor.OnShown += MakeSpace;
        BannersVantor.OnHidden += MakeNormal;
    }

    protected override void WhenDestroyed()
    {
        BannersVantor.OnShown -= MakeSpace;
        BannersVantor.OnHidden -= MakeNormal;
    }
}
