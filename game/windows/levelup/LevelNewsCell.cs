namespace Vantor.Game;

/// <summary>A cell of the level-up window that also names the building or the good that it shows.</summary>
public class LevelNewsCell : ItemPrefab
{
    [Stored] Text nameText;

    public void ShowName(DatabaseEntry subject) => nameText.text = subject.ObjectName.Localize();
}
