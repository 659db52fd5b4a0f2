namespace Vantor.Game;

/// <summary>The badge that counts what the last level-up has added to the shop. Its object must be active in the data.</summary>
public class NewShopItemsIndicator : SceneComponent
{
    [Stored] Text count;
    [Stored] string pattern = "{0}";

    public void Refresh()
    {
        var report = NewsReport.CurrentReport;
        var news = Player.Active != null && Player.Active.IsCurrent ? report.NewEntities.Count + report.IncreasedCapacity.Count : 0;
        count.text = string.Format(pattern, news);
        SceneObject.SetActive(news > 0);
    }

    protected override void WhenCreated()
    {
        UIMainInterface.callRefresh += Refresh;
        Refresh();
    }

    protected override void WhenDestroyed() => UIMainInterface.callRefresh -= Refresh;
}
