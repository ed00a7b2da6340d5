/// <summary>Events with listeners from layouts and from code.</summary>
public class UIEvent : EventSlots;
[Spare] public class UIEventBool : EventSlots<bool>;
[Spare] public class UIEventFloat : EventSlots<float>;
[Spare] public class UIEventInt : EventSlots<int>;
[Spare] public class UIEventString : EventSlots<string>;
