using System.Text;

/// <summary>
/// Holds the password that the player has just entered, for listeners of <see cref="PwdKeyboardWin.OnPwdWinClose"/>. It is cleared right after
/// the event.
/// </summary>
public class PwdKeyboard : Singleton<PwdKeyboard>
{
    public string pwd = "";
}

namespace Vexal.UI
{
    /// <summary>A keypad for a numeric password. Shows how many digits were entered, but not the digits.</summary>
    public class PwdKeyboardWin : Window
    {
        /// <summary>
        /// Raised when the window closes; true if the player confirmed. During the event <see cref="PwdKeyboard"/> has the password.
        /// </summary>
        public static event Action<bool>? OnPwdWinClose;

        List<PressButton> numBtns = [];
        PressButton? clearBtn, okBtn;
        Label? value;
        TreeObject? valueTip;
        int limit = 6;
        readonly StringBuilder textBuilder = new();
        bool hasClose;

        protected override void AddListeners()
        {
            for (int i = 0; i < numBtns.Count; i++)
            {
                int digit = i;
                numBtns[i].AddListener(() => OnNumClick(digit));
            }
            clearBtn.AddListener(OnClearBtn);
            okBtn.AddListener(OnOkBtn);
        }

        protected override void OnPreOpen()
        {
            hasClose = false;
            OnClearBtn();
            At.MoveLast();
        }

        protected override void LateUpdate()
        {
            if (!IsShown || !WindowCenter.Instance.CanUseKeys(this)) return;
            foreach (var key in Input.Presses)
                if (key is >= Key.N0 and <= Key.N9) OnNumClick(key - Key.N0);
                else if (key == Key.Backspace && textBuilder.Length > 0) { textBuilder.Length--; Show(); }
                else if (key == Key.Enter) { OnOkBtn(); return; }
        }

        public void OnNumClick(int num)
        {
            if (textBuilder.Length < limit) textBuilder.Append(num);
            Show();
        }

        public void OnClearBtn()
        {
            textBuilder.Clear();
            Show();
        }

        void Show()
        {
            if (value.IfAlive() is { } text) text.Text = new('●', textBuilder.Length);
            if (valueTip.IfAlive() is { } tip) tip.Active = textBuilder.Length == 0;
        }

        public void OnOkBtn()
        {
            hasClose = true;
            CloseImmediately();
        }

        protected override void OnPreClose()
        {
            PwdKeyboard.Instance.pwd = textBuilder.ToString();
            textBuilder.Clear();
            try { OnPwdWinClose?.Invoke(hasClose); }
            finally { PwdKeyboard.Instance.pwd = ""; }
        }
    }
}
