namespace Vantor.Game;

/// <summary>Gives presents to players whose profile comes from certain older versions, and tells them in a dialog.</summary>
public class VCCompensation : SceneComponent
{
    public StringLocale Title = "Compenstation", AcceptButton = "Accept";
    public List<Data> Compensations = [];

    public void OnVersionChanged(Player player, GameVersion loadedVersion)
    {
        if (!player.IsCurrent)
            return;
        foreach (var present in Compensations)
        {
            if (!present.Covers(loadedVersion))
                continue;
            PlayerItems.EffectDelayBegin();
            PlayerItems.Current.AddItems(present.Compensation, null, ProcessMethod.NoCheck, DisplayType.Drop);
            var effects = PlayerItems.EffectDelayEnd();
            Messages.ShowDialogQueued(Title.Text, _ => PlayerItems.EffectDelayExecute(effects), present.Message.Text, present.Compensation, AcceptButton.Text);
        }
    }

    protected override void WhenCreated()
    {
        foreach (var present in Compensations)
            if (present.CheckVersion() is { } problem)
                EngineLog.Warning(problem);
        Player.OnVersionChanged += OnVersionChanged;
    }

    protected override void WhenDestroyed() => Player.OnVersionChanged -= OnVersionChanged;

    public class Data
    {
        [Description("the lowest and the highest saved version that get the present; left out, there is no bound")]
        public GameVersion FromVersionMin, FromVersionMax;

        public StringLocale Message;
        public List<Item> Compensation = [];

        public bool Covers(GameVersion version) =>
            (!FromVersionMin.IsDefined() || version >= FromVersionMin) && (!FromVersionMax.IsDefined() || version <= FromVersionMax);

        /// <summary>Returns a message for the designer when the present would be given again at every update, and otherwise null.</summary>
        public string CheckVersion() => FromVersionMax.IsDefined()
            ? null
            : "Конечная версия должна быть определена. Иначе компенсация будет выдаваться при каждом обновлении игры.";
    }
}
