namespace Vantor.SDK;

/// <summary>Answers <see cref="GUIController.ShowConsumingEntities"/> with a list of the player's entities of one category.</summary>
public class ConsumingEntitiesPreset : UIDialogPresets.Preset
{
    public StringLocale titleWindowText = "consuming_entities_title";

    [Description("the category whose entities are listed"), Category]
    public int Type;

    public override void Init(UIDialogPresets owner) => GUIController.OnShowConsumingEntitiesRequested += ShowConsumingEntities;

    public override void DeInit(UIDialogPresets owner) => GUIController.OnShowConsumingEntitiesRequested -= ShowConsumingEntities;

    public void ShowConsumingEntities(Action accept)
    {
        var ids = PlayerEntities.Current.GetEntities(Type).ConvertAll(static entity => entity.ID);
        var elements = Begin(titleText.Localize(), title => GUIController.AddEntitiesList(title, ids));
        Finish(elements, accept);
        GUIController.ShowDialog(titleWindowText.Text, elements, static () =>
        {
            if (GUIManager.Instance != null)
                GUIManager.Instance.CloseAllWindows(false);
        });
    }
}
