namespace Vantor.Game;

/// <summary>One prize of the wheel.</summary>
public interface ICasinoReward : ICloneable
{
    Sprite GetIcon();

    /// <summary>The amount as the sector shows it.</summary>
    string GetText();

    bool CanCollect(int kBonus);

    /// <summary>Pays the prize <paramref name="kBonus"/> times.</summary>
    bool TryCollect(SceneObject source, DisplayType displayType, int kBonus);
}
