namespace Vantor.Game;

/// <summary>One prize of the wheel.</summary>
public interface ICasinoReward : ICloneable
{
    Sprite GetIcon();

    /// <summary>The amount that <see cref="TryCollect"/> pays.</summary>
    string GetText(int kBonus = 1);

    bool CanCollect(int kBonus);

    /// <summary>Pays the prize <paramref name="kBonus"/> times.</summary>
    bool TryCollect(SceneObject source, DisplayType displayType, int kBonus);
}
