namespace Vantor.Game;

/// <summary>The table from which a source draws its pieces.</summary>
public class RandomDropBox
{
    [Stored] DropSetting[] dropSettings = [];

    public RandomDropBox() { }

    public RandomDropBox(params DropSetting[] dropSettings) => this.dropSettings = dropSettings;

    public DropSetting[] DropSettings => dropSettings;

    /// <summary>Returns the row of the forced piece if there is one, or else a random row. Null for an empty table.</summary>
    public DropSetting GetElement(ElementData forceElement) =>
        Array.Find(dropSettings, row => forceElement != null && row.Element == forceElement) ?? GetRandomSetting() ?? dropSettings.GetRandom<DropSetting>();

    /// <summary>Draws by weight among the rows that the player's level allows. Null when there are none.</summary>
    public DropSetting GetRandomSetting()
    {
        var rows = Array.FindAll(dropSettings, static row => row.Level <= Player.Current.level && row.Probability > 0);
        var total = 0f;
        foreach (var row in rows)
            total += row.Probability;
        var rest = Dice.Value * total;
        foreach (var row in rows)
        {
            rest -= row.Probability;
            if (rest <= 0)
                return row;
        }
        return rows.Last();
    }

    public class DropSetting
    {
        [Stored] ElementData _element;
        [Stored, Description("its weight among the rows")] float _probability = 1;
        [Stored, Description("the player's level from which it drops")] int _level;
        [Stored, Description("false drops it locked")] bool _isEnable = true;

        public DropSetting() { }

        public DropSetting(ElementData element, float probability, int level, bool isEnable) =>
            (_element, _probability, _level, _isEnable) = (element, probability, level, isEnable);

        public ElementData Element => _element;
        public float Probability => _probability;
        public int Level => _level;
        public bool IsEnable => _isEnable;
    }
}
