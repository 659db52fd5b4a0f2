namespace Vantor.SDK;

/// <summary>Notes where the designers keep the list of statistics tags. The game does not read it.</summary>
public class StatisticsTagsSynchronizer : SceneComponent
{
    [Description("address of the spreadsheet with the statistics tags")]
    public string dataUrl = "";
}
