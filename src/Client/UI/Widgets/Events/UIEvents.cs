/// <summary>Events with listeners from layouts and from code.</summary>
public class UIEvent : EventSlots;
[PublicApi] public class UIEventBool : EventSlots<bool>;
[PublicApi] public class UIEventFloat : EventSlots<float>;
[PublicApi] public class UIEventInt : EventSlots<int>;
[PublicApi] public class UIEventString : EventSlots<string>;
