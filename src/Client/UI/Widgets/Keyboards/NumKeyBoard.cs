using System.Text;
using Vexal.UI;

public enum NumKeyBoardType { Math, Password }

/// <summary>
/// A numeric keypad. Enters a number within limits, or a sequence of digits with a maximum length. Number keys also work while it is visible.
/// </summary>
public class NumKeyBoard : Component
{
    public class NumKeyboardEvent : EventSlots;
    public class NumKeyboardConfirmEvent : EventSlots<bool>;

    const string InvalidFormatMessage = "No Correct Format!";

    NumKeyBoardType m_Type;
    bool deActiveConfirm, displayOutValue = true;
    uint m_Min, m_Max;
    int m_NumLimit;
    PressButton?[] m_NumBtns = new PressButton?[10];
    PressButton? okBtn, cancelBtn;
    NumKeyboardEvent m_OnValueChange = new();
    NumKeyboardConfirmEvent m_OnConfirm = new();
    ClickScreenOtherSpace? m_ClickOther;
    Label? targetText;

    readonly StringBuilder m_Value = new();
    /// <summary>The number as typed, and the number as shown, which is kept within the limits.</summary>
    uint m_RealIntValue, m_IntValue;
    /// <summary>True if the next digit starts a new number.</summary>
    bool resetValue = true;

    public NumKeyBoardType type => m_Type;
    /// <summary>0 for no limit.</summary>
    public uint min { get => m_Min; set => m_Min = value; }
    public uint max { get => m_Max; set => m_Max = value; }
    /// <summary>Maximum number of digits in a sequence; 0 for no limit.</summary>
    public int limit { get => m_NumLimit; set => m_NumLimit = value; }
    public NumKeyboardEvent onValueChange => m_OnValueChange;
    /// <summary>Raised when the player closes the keypad: true to confirm, false to cancel.</summary>
    public NumKeyboardConfirmEvent onConfirm => m_OnConfirm;

    public string Value
    {
        get => m_Value.ToString();
        set
        {
            if (!value.All(char.IsAsciiDigit) || (type == NumKeyBoardType.Math && value == "")) throw new FormatException(InvalidFormatMessage);
            if (type == NumKeyBoardType.Math) m_IntValue = m_RealIntValue = uint.Parse(value);
            SetValue(value);
        }
    }

    void SetValue(string value)
    {
        m_Value.Clear().Append(value);
        SetTargetTextValue();
    }

    public void SetTargetTextValue() { if (targetText.IfAlive() is { } text) text.Text = Value; }

    protected override void OnCreated()
    {
        for (int i = 0; i < m_NumBtns.Length; i++)
        {
            uint digit = (uint)i;
            m_NumBtns[i].AddListener(() => OnClickNum(digit));
        }
        okBtn.AddListener(OnOkBtn);
        cancelBtn.AddListener(OnCancelBtn);
        ResetValue();
        m_ClickOther.IfAlive()?.AddListener(OnOkBtn);
    }

    protected override void OnEnabled() => resetValue = true;

    /// <summary>Opens the keypad with the number that the player can change. Without a new digit, confirming keeps it.</summary>
    public void Open(int number)
    {
        Owner.Active = true;
        Value = $"{number}";
    }

    protected override void OnStep()
    {
        if (!WindowCenter.Instance.CanUseKeys(Owner.FindAbove<Window>(true))) return;
        foreach (var key in Input.Presses)
            if (key is >= Key.N0 and <= Key.N9) OnClickNum((uint)(key - Key.N0));
            else if (key == Key.Backspace) DeleteLastDigit();
            else if (key == Key.Enter) { OnOkBtn(); return; }
    }

    void DeleteLastDigit()
    {
        if (m_Value.Length == 0) return;
        var remainingDigits = Value[..^1];
        if (type == NumKeyBoardType.Math)
        {
            _ = uint.TryParse(remainingDigits, out m_RealIntValue);
            (m_IntValue, resetValue, remainingDigits) = (m_RealIntValue, m_RealIntValue == 0, m_RealIntValue.ToString());
        }
        SetValue(remainingDigits);
        onValueChange.Raise();
    }

    public void ResetValue()
    {
        m_IntValue = m_RealIntValue = min;
        SetValue(type == NumKeyBoardType.Math ? min.ToString() : "");
        resetValue = true;
    }

    public static int LengthOf(uint value) => value == 0 ? 0 : value.ToString().Length;

    public void OnClickNum(uint index)
    {
        if (type == NumKeyBoardType.Password)
        {
            if (limit != 0 && m_Value.Length >= limit) return;
            SetValue(Value + index);
        }
        else
        {
            // Uses the largest possible number instead of overflowing.
            m_RealIntValue = (uint)Math.Min((resetValue ? 0 : m_RealIntValue * 10UL) + index, uint.MaxValue);
            uint shown = ClampWhileTyping(m_RealIntValue, resetValue);
            if (!resetValue && shown == m_IntValue) return;
            (m_IntValue, resetValue) = (shown, false);
            SetValue(shown.ToString());
        }
        onValueChange.Raise();
    }

    /// <summary>A number below the minimum is allowed while more digits can be added.</summary>
    uint ClampWhileTyping(uint typed, bool first)
    {
        if (max != 0 && typed > max) typed = max;
        bool complete = !displayOutValue || (!first && max != 0 && LengthOf(typed) == LengthOf(max));
        return complete && typed < min ? min : typed;
    }

    /// <summary>Changes the number to the nearest allowed one before it is confirmed.</summary>
    public void CheckValue()
    {
        if (type != NumKeyBoardType.Math) return;
        _ = uint.TryParse(Value, out uint number);
        if (max != 0 && number > max) Value = max.ToString();
        if (number < min) Value = min.ToString();
    }

    public void OnOkBtn()
    {
        CheckValue();
        onConfirm.Raise(true);
        if (deActiveConfirm) Owner.Active = false;
    }

    public void OnCancelBtn()
    {
        ResetValue();
        onValueChange.Raise();
        onConfirm.Raise(false);
    }
}
