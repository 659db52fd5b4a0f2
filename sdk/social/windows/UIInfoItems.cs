namespace Vantor.SDK;

/// <summary>Shows the summary of a saved copy: the level, and item counts with their icons.</summary>
public class UIInfoItems : SceneComponent
{
    /// <summary>Every number is shorter. The texts come from a server.</summary>
    const int LongestValue = 24;

    [Stored, Description("the first shows the level, the others item counts")]
    DataItem[] dataItems = [];

    public void Init(Dictionary<string, string> info)
    {
        var next = 1;
        foreach (var (key, value) in info)
        {
            if (key == SaveDataWrapper.LevelKey)
                SetText(dataItems[0], value);
            else if (next < dataItems.Length && NetworkConfig.SaveDataItems.Contains(key))
            {
                var (slot, item) = (dataItems[next++], ItemDatabase.Get(key));
                SetActive(slot, true);
                SetText(slot, value);
                slot.icon.Sprite = item == null ? null : item.Icon;
            }
        }
        for (; next < dataItems.Length; next++)
            SetActive(dataItems[next], false);
    }

    /// <summary>Shows a question mark in every slot.</summary>
    public void Init()
    {
        foreach (var slot in dataItems)
            slot.value.text = "?";
    }

    static void SetText(DataItem slot, string text)
    {
        slot.value.RichText = false;
        slot.value.text = Profile.OneShortLine(text, LongestValue) ?? "";
    }

    static void SetActive(DataItem slot, bool isActive)
    {
        slot.value.SceneObject.SetActive(isActive);
        slot.icon.SceneObject.SetActive(isActive);
    }

    public class DataItem
    {
        public Text value;
        public Image icon;
    }
}
