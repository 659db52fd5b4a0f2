/*
 * Turns the elements of a dialog request into the records that the dialog's parts show.
 * UIDialog.SetActive passes the whole list to Convert, which maps the elements one by one, then
 * gives confirm buttons their price and adds a background if there is none. UIDialog.Pull picks
 * the part by the record's exact type, so a new record class needs an arm in the switch and an
 * entry in the dialog's links.
 */
namespace Vantor.SDK;

public partial class UIDialog
{
    /// <summary>Something that a part of the dialog shows.</summary>
    public abstract class Data;

    /// <summary>Marks what lies behind everything else.</summary>
    public interface IBackground;

    /// <summary>
    /// These classes add no members because their type alone selects the template. Pull compares
    /// types for equality, so a link for a base class does not serve a derived one.
    /// </summary>
    public class BackgroundDefault : UIDialogBackground.Data;
    public class BackgroundAlt : UIDialogBackground.Data;
    public class ButtonDefault : UIDialogButton.Data;
    public class ButtonBlue : UIDialogButton.Data;
    public class ButtonRed : UIDialogButton.Data;
    public class ButtonConfirm : UIDialogButton.Data;

    public class EntitiesList : Data
    {
        public string Message;
        /// <summary>
        /// Null is shown as an empty list, and ids without an entity are skipped by
        /// UIDialogEntities.
        /// </summary>
        public IEnumerable<ushort> EntitiesIDs;
    }

    public class TextInput : Data
    {
        public string backgroundText;
        public int maxLength = 24;
        public Action<string> onChange;
    }

    public class ItemList : Data
    {
        public string Message;
        public IEnumerable<ILabeledIcon> Items;
        public bool ShowCurrentCount;
    }

    /// <summary>
    /// The presence of this record, not of a plain ItemList, is what gives the confirm buttons a
    /// price.
    /// </summary>
    public class ItemListBuy : ItemList
    {
        public string PaymentTag;
    }

    public class Mob : Data
    {
        public string bubbleText;
        public int id;
        public string animation;
    }

    /// <summary>
    /// Not derived from Mob, so UIDialog.IsCharacter names both; that test moves the window aside
    /// and chooses the character panel when there is one.
    /// </summary>
    public class MobButton : Data
    {
        public string bubbleText, buttonText;
        public Action buttonAction;
        public int id;
        public string animation;
    }

    public class Progressbar : Data
    {
        public Sprite Icon;
        public double Current, Max;
    }

    public class StorageProgressbar : Progressbar
    {
        public double Addition;
    }

    public class TimerProgressbar : Progressbar
    {
        public Action OnSpeedup, OnTimerReached;
        public long TargetTime;

        /// <summary>
        /// Current is the time already elapsed when the record is made: with length 60, target 1000
        /// and clock 970 it is 970 + 60 - 1000 = 30 of 60. It is not clamped, so a target that has
        /// passed gives more than Max.
        /// </summary>
        public TimerProgressbar(long targetTime, int length) =>
            (Max, Current, TargetTime) = (length, Clocks.time + length - targetTime, targetTime);
    }

    public class Sound : Data
    {
        public string SoundId;
    }

    public class Label : Data
    {
        public string Text;
    }

    /// <summary>
    /// A title among the elements. The request's own title does not come through here but through
    /// UIDialog.TitleString.
    /// </summary>
    public class Title : Data
    {
        public string Text;
    }

    /// <summary>
    /// Not a UIDialogButton.Data, so it goes to the element panel. Convert fills either Icon and
    /// Text, when the element has both, or else RecievedItem; the unused ones stay null.
    /// </summary>
    public class VideoButton : Data
    {
        public IItem RecievedItem;
        public Action OnWatched;

        /// <summary>The name by which the ad system identifies the video.</summary>
        public string ActionID;

        public Sprite Icon;
        public string Text;
    }

    static List<Data> Convert(IReadOnlyList<GUIController.DialogElement> elements)
    {
        var records = new List<Data>();
        // A null element matches no type in the switch and is dropped like an unknown one.
        foreach (var element in elements)
            if (Convert(element) is { } record)
                records.Add(record);
        // Runs after the loop so that a confirm button placed before the list gets its price too.
        // The cast to IItem holds because the element switch lets only such items into an
        // ItemListBuy. If there are several such lists, the first one sets the price.
        if (records.Find(static record => record is ItemListBuy) is ItemListBuy { Items: var asked })
            foreach (var record in records)
                if (record is ButtonConfirm button)
                    button.Price = new List<ILabeledIcon>(asked).ConvertAll(static item => (IItem)item);
        // It may come last in the list because PanelFor puts it in the background panel, apart
        // from the other parts.
        if (!records.Exists(static record => record is IBackground))
            records.Add(new BackgroundDefault());
        return records;
    }

    /// <summary>Returns null for an element that the dialog does not show.</summary>
    static Data Convert(GUIController.DialogElement element) => element switch
    {
        GUIController.BackgroundAlt => new BackgroundAlt(),
        GUIController.BackgroundDefault => new BackgroundDefault(),
        GUIController.ItemList { IsBuyable: true } list => new ItemListBuy
        {
            Items = list.Items.FindAll(static item => item is IItem), Message = list.Title, PaymentTag = list.PaymentTag,
            ShowCurrentCount = list.ShowCurrentCount,
        },
        GUIController.ItemList list => new ItemList { Items = list.Items, Message = list.Title, ShowCurrentCount = list.ShowCurrentCount },
        GUIController.EntitiesList list => new EntitiesList { EntitiesIDs = list.EntitiesIDs, Message = list.Title },
        GUIController.ButtonVideo video when video.Icon != null && video.Description != null =>
            new VideoButton { Icon = video.Icon, Text = video.Description, ActionID = video.Text, OnWatched = video.Action },
        GUIController.ButtonVideo video => new VideoButton { RecievedItem = video.Item, ActionID = video.Text, OnWatched = video.Action },
        GUIController.ButtonBlue button => Fill(new ButtonBlue(), button),
        GUIController.ButtonRed button => Fill(new ButtonRed(), button),
        GUIController.ButtonConfirm button => Fill(new ButtonConfirm(), button),
        GUIController.ButtonDefault button => Fill(new ButtonDefault(), button),
        GUIController.TextInput input => new TextInput { backgroundText = input.Text, onChange = input.OnChange, maxLength = input.MaxLength },
        GUIController.TextLabel label => new Label { Text = label.Text },
        GUIController.StorageProgressbar bar => new StorageProgressbar { Icon = bar.Icon, Current = bar.Current, Max = bar.Max, Addition = bar.Addition },
        GUIController.TimerProgressbar bar => new TimerProgressbar(bar.TargetTime, (int)bar.Max)
        {
            Icon = bar.Icon, OnTimerReached = bar.OnTimerReached, OnSpeedup = bar.OnSpeedup,
        },
        GUIController.Progressbar bar => new Progressbar { Icon = bar.Icon, Current = bar.Current, Max = bar.Max },
        GUIController.Mob mob => new Mob { id = mob.id, animation = mob.animation, bubbleText = mob.bubbleText },
        GUIController.MobButton mob => new MobButton
        {
            id = mob.id, animation = mob.animation, bubbleText = mob.bubbleText, buttonText = mob.buttonText, buttonAction = mob.buttonAction,
        },
        GUIController.SoundPart sound => new Sound { SoundId = sound.SoundId },
        GUIController.TitleWindow title => new Title { Text = title.Text },
        _ => null,
    };

    /// <summary>
    /// Copies what all button kinds share; the caller creates the record, since its type decides
    /// the look. Blue, red and confirm elements are accepted as ButtonDefault too, so the switch
    /// must test them before the default one. Price stays null here and is set once all records
    /// exist.
    /// </summary>
    static UIDialogButton.Data Fill(UIDialogButton.Data record, GUIController.ButtonDefault button)
    {
        record.Text = button.Text;
        record.OnPressed = button.Action;
        record.CallOnClose = button.CallOnClose;
        record.Item = button.Item;
        return record;
    }
}
