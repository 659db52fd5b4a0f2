namespace Vantor.SDK;

/// <summary>Lists entities of the player with their icons and names. Unknown ids are left out.</summary>
public class UIDialogEntities : UIDialogList
{
    public override void Init(UIDialog owner, UIDialog.Data data)
    {
        var list = (UIDialog.EntitiesList)data;
        Begin(list.Message);
        foreach (var id in list.EntitiesIDs ?? [])
            if (PlayerEntities.Current.GetEntityByID(id) is var entity && entity != null)
                Items.GetItem<IconPrefab>().Init(entity.EntityData.IconGUI, entity.name.Localize());
        FitView();
    }
}
