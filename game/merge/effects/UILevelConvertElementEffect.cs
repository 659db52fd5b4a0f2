namespace Vantor.Game;

/// <summary>Plays an effect on each piece that a tool has made.</summary>
public class UILevelConvertElementEffect : UISubMergeElement
{
    [Stored, Description("the template of the effect, which should destroy itself")] SceneObject levelConvertEffect;

    protected override void OnShow() => LevelConverterElement.OnConvert += OnConvert;

    protected override void OnHide() => LevelConverterElement.OnConvert -= OnConvert;

    void OnConvert(IBoard board, List<IElement> created)
    {
        foreach (var element in created.FindAll(Board.Contains))
        {
            var effect = levelConvertEffect.Clone(Transform, active: false);
            PlaceAt(effect, element);
            effect.SetActive(true);
        }
    }
}
