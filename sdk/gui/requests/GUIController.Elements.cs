/*
 * Builds the pieces of a dialog, which callers put in a list and pass to DialogRequest.Create.
 * Each Add method wraps a constructor, and the elements mainly carry data: their class tells what
 * kind of piece they are and their properties what it contains. Behaviour sits in OnComplete,
 * which takes the result of the request and which only the buttons derived from ButtonDefault
 * override.
 */
namespace Vantor.SDK;

public static partial class GUIController
{
    /// <summary>
    /// The default, blue and red buttons carry the same data and differ only in their class.
    /// </summary>
    public static DialogElement AddButtonDefault(string text, Action action, IItem item = null, bool callOnClose = false) =>
        new ButtonDefault(text, action, item, callOnClose);

    public static DialogElement AddButtonBlue(string text, Action action, IItem item = null, bool callOnClose = false) =>
        new ButtonBlue(text, action, item, callOnClose);

    public static DialogElement AddButtonRed(string text, Action action, IItem item = null, bool callOnClose = false) =>
        new ButtonRed(text, action, item, callOnClose);

    /// <summary>Creates a confirmation button.</summary>
    /// <param name="text">Null for the usual one.</param>
    public static DialogElement AddButtonConfirm(Action action, bool callOnClose = false, string text = null) => new ButtonConfirm(action, callOnClose, text);

    /// <summary>
    /// No callOnClose can be given, so closing the dialog without an answer does not run the action
    /// of a video button.
    /// </summary>
    public static DialogElement AddVideoButton(string actionID, Action action, IItem item = null) => new ButtonVideo(actionID, action, item);

    public static DialogElement AddVideoButton(Sprite _icon, string _description, string actionID, Action action) =>
        new ButtonVideo(_icon, _description, actionID, action);

    /// <summary>
    /// Returns ItemList and not DialogElement, so that WithCurrentCount can be chained. The null
    /// tag becomes UndefinedPayment in the constructor.
    /// </summary>
    public static ItemList AddItemsList(string title, IEnumerable<ILabeledIcon> items) => new(title, items, false, null);

    /// <summary>
    /// Differs from AddItemsList in the buyable flag and in the payment tag, which falls back to
    /// UndefinedPayment when it is null or blank.
    /// </summary>
    public static DialogElement AddItemsListBuy(string title, IEnumerable<ILabeledIcon> items, string paymentTag) =>
        new ItemList(title, items, true, paymentTag);

    public static DialogElement AddEntitiesList(string title, List<ushort> entitiesIDs) => new EntitiesList(title, entitiesIDs);

    /// <summary>Any character that says something.</summary>
    public static DialogElement AddMob(string _bubbleText) => new Mob(-1, "", _bubbleText);

    public static DialogElement AddMob(int _id, string _animation, string _bubbleText) => new Mob(_id, _animation, _bubbleText);

    /// <summary>
    /// Passes the id -1 and an empty animation, as the short AddMob does for a character that is
    /// not specified.
    /// </summary>
    public static DialogElement AddMobWithButton(string _bubbleText, string _buttonText, Action _buttonAction) =>
        new MobButton(-1, "", _bubbleText, _buttonText, _buttonAction);

    public static DialogElement AddMobWithButton(int _id, string _animation, string _bubbleText, string _buttonText, Action _buttonAction) =>
        new MobButton(_id, _animation, _bubbleText, _buttonText, _buttonAction);

    public static DialogElement AddProgressbar(double current, double max, Sprite icon) => new Progressbar(current, max, icon);

    /// <summary>
    /// The second value becomes the maximum of the bar, so it is full when current reaches next.
    /// </summary>
    public static DialogElement AddStorageProgressbar(double current, double next, Sprite icon) => new StorageProgressbar(current, next, icon);

    /// <summary>
    /// The length is in the same unit as the target time, because the elapsed part is computed from
    /// both.
    /// </summary>
    public static DialogElement AddTimerProgressbar(long _targetTime, int _length, Action _onTimerReached, Action _onSpeedup, Sprite _icon) =>
        new TimerProgressbar(_targetTime, _length, _onTimerReached, _onSpeedup, _icon);

    public static DialogElement AddSocialCheckBoxes(string title, bool firstNetworkState, bool secondNetworkState) =>
        new SocialCheckBoxes(title, firstNetworkState, secondNetworkState);

    /// <summary>Music for as long as the dialog is shown.</summary>
    public static DialogElement AddSound(string _soundId) => new SoundPart(_soundId);

    /// <param name="maxLength">The default suits a name.</param>
    public static DialogElement AddTextInput(string text, Action<string> onChange, int maxLength = 24) => new TextInput(text, onChange, maxLength);

    public static DialogElement AddTextLabel(string text) => new TextLabel(text);

    public static DialogElement AddTitle(string text) => new TitleWindow(text);

    public static DialogElement AddBackgroundDefault() => new BackgroundDefault();

    public static DialogElement AddBackgroundAlt() => new BackgroundAlt();

    /// <summary>One piece of a dialog.</summary>
    public class DialogElement
    {
        /// <summary>The dialog has ended.</summary>
        public virtual void OnComplete(RequestResult _result) { }
    }

    /// <param name="callOnClose">The action also runs when the dialog is closed without an answer.</param>
    public class ButtonDefault(string text, Action action, IItem item = null, bool callOnClose = false) : DialogElement
    {
        public string Text { get; } = text;
        public Action Action { get; } = action;

        /// <summary>Shown on the button, such as a price.</summary>
        public IItem Item { get; } = item;

        public bool CallOnClose { get; } = callOnClose;

        public override void OnComplete(RequestResult _result)
        {
            // Only a cancelled request runs the action here. A press is not handled in this
            // method, so a successful result does nothing. Each button decides for itself: if two
            // have callOnClose set and both are told of the cancellation, both actions run.
            if (CallOnClose && _result == RequestResult.Cancelled)
                Action?.Invoke();
        }
    }

    public class ButtonBlue(string text, Action action, IItem item = null, bool callOnClose = false)
        : ButtonDefault(text, action, item, callOnClose);

    public class ButtonRed(string text, Action action, IItem item = null, bool callOnClose = false)
        : ButtonDefault(text, action, item, callOnClose);

    /// <summary>
    /// Passes no item, and leaves a null text as null, so whoever draws the button has to supply
    /// the usual one.
    /// </summary>
    public class ButtonConfirm(Action action, bool callOnClose = false, string text = null) : ButtonDefault(text, action, null, callOnClose);

    /// <summary>Its text is the name by which the ad system identifies the video.</summary>
    public class ButtonVideo : ButtonDefault
    {
        /// <summary>
        /// Leaves Icon and Description null, while the other constructor sets them and leaves Item
        /// null.
        /// </summary>
        public ButtonVideo(string actionID, Action action, IItem item = null) : base(actionID, action, item) { }

        public ButtonVideo(Sprite _icon, string _description, string actionID, Action action) : base(actionID, action) =>
            (Icon, Description) = (_icon, _description);

        public Sprite Icon { get; }
        public string Description { get; }
    }

    public class ItemList(string title, IEnumerable<ILabeledIcon> items, bool isBuyable, string paymentTag) : DialogElement
    {
        /// <summary>
        /// Copies the items, so later changes to the source do not show and a lazy sequence is run
        /// just once. Null gives an empty list.
        /// </summary>
        public List<ILabeledIcon> Items { get; } = [.. items ?? []];
        public string Title { get; } = title;
        public bool IsBuyable { get; } = isBuyable;
        public string PaymentTag { get; } = string.IsNullOrWhiteSpace(paymentTag) ? UndefinedPayment : paymentTag;

        /// <summary>Shows how much the player has of each.</summary>
        public bool ShowCurrentCount { get; set; }

        /// <summary>
        /// Changes this element and returns the same one, not a copy.
        /// </summary>
        public ItemList WithCurrentCount()
        {
            ShowCurrentCount = true;
            return this;
        }
    }

    public class EntitiesList(string title, List<ushort> entitiesIDs) : DialogElement
    {
        public string Title { get; } = title;
        /// <summary>
        /// Keeps the caller's list itself, unlike ItemList: later changes to it show here, and null
        /// stays null.
        /// </summary>
        public List<ushort> EntitiesIDs { get; } = entitiesIDs;
    }

    /// <summary>A character that says something.</summary>
    public class Mob(int _id, string _animation, string _bubbleText) : DialogElement
    {
        public int id { get; } = _id;
        public string animation { get; } = _animation;
        public string bubbleText { get; } = _bubbleText;
    }

    /// <summary>
    /// Does not derive from Mob, so a type test for Mob misses it. Its action is not a
    /// ButtonDefault action either, and OnComplete does not run it on cancellation.
    /// </summary>
    public class MobButton(int _id, string _animation, string _bubbleText, string _buttonText, Action _buttonAction) : DialogElement
    {
        public int id { get; } = _id;
        public string animation { get; } = _animation;
        public string bubbleText { get; } = _bubbleText;
        public string buttonText { get; } = _buttonText;
        public Action buttonAction { get; } = _buttonAction;
    }

    public class Progressbar(double current, double max, Sprite icon) : DialogElement
    {
        public Sprite Icon { get; } = icon;
        /// <summary>
        /// Can be changed after creation, unlike Max. No range is enforced, so it may lie below 0
        /// or above Max.
        /// </summary>
        public double Current { get; set; } = current;
        public double Max { get; } = max;
    }

    /// <summary>What a storage holds now and after it has grown.</summary>
    public class StorageProgressbar(double current, double next, Sprite icon) : Progressbar(current, next, icon)
    {
        /// <summary>
        /// Computed once: 300 now and 500 next give 200, and a later change of Current leaves it at
        /// that.
        /// </summary>
        public double Addition { get; } = next - current;
    }

    /// <param name="_targetTime">The second of the clock at which it ends.</param>
    public class TimerProgressbar(long _targetTime, int _length, Action _onTimerReached, Action _onSpeedup, Sprite _icon)
        : Progressbar((int)Clocks.time - (int)_targetTime + _length, _length, _icon)
    {
        public long TargetTime { get; } = _targetTime;
        public Action OnTimerReached { get; } = _onTimerReached;
        public Action OnSpeedup { get; } = _onSpeedup;
    }

    /// <summary>Which social networks the player is connected to.</summary>
    public class SocialCheckBoxes(string title, bool firstNetworkState, bool secondNetworkState) : DialogElement
    {
        public string Title { get; } = title;
        public bool FirstNetworkState { get; } = firstNetworkState;
        public bool SecondNetworkState { get; } = secondNetworkState;
    }

    public class SoundPart(string _soundId) : DialogElement
    {
        public string SoundId { get; set; } = _soundId;
    }

    /// <param name="onChange">Called with the text after every change.</param>
    public class TextInput(string text, Action<string> onChange, int maxLength = 24) : DialogElement
    {
        public int MaxLength { get; } = maxLength;
        /// <summary>
        /// The text at creation. It has no setter, so edits reach the caller through OnChange and
        /// not through this property.
        /// </summary>
        public string Text { get; } = text;
        public Action<string> OnChange { get; } = onChange;
    }

    public class TextLabel(string text) : DialogElement
    {
        public string Text { get; } = text;
    }

    public class TitleWindow(string text) : DialogElement
    {
        public string Text { get; } = text;
    }

    public class BackgroundDefault : DialogElement;

    /// <summary>
    /// Derives from BackgroundDefault, so a type test for that class matches this one too; code
    /// that tells them apart has to test for this one first.
    /// </summary>
    public class BackgroundAlt : BackgroundDefault;
}
