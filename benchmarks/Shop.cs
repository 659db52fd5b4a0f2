namespace Cloverfold.Bench;

static class Shop
{
    /// <summary>The median of several openings of the longest tab, each with its first frame.</summary>
    [Figure("opening the shop again, without drawing", 10, "ms")]
    static double Open()
    {
        App.Window = new HeadlessWindow();
        Drawing.Device = new BlindDevice();
        SceneStore.Load("valley");
        Frames(150);
        Player.Current.level = 30;
        return 1000 * Median.Run(9, static () =>
        {
            ShopWindow.Show(EntityDatabase.Get("bakery"));
            Frames(1);
        }, static () =>
        {
            ShopWindow.instance.Close();
            Frames(30);
        });
    }

    static void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            GameLoop.Frame(1 / 60f);
    }
}
