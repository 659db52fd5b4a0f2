namespace Vantor.Samples;

/// <summary>Puts a skin on for free.</summary>
public class SkinsSample : SceneComponent
{
    public void Wear(string skin) => SkinManager.Current.ActivateSkin(SkinManager.Current.GetById(SkinDatabase.Get(skin).ID));
}
